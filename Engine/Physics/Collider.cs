using System.Numerics;

namespace Engine;

/// <summary>
/// The base class for solid and trigger volumes. A collider follows its object's transform, including scale, at each physics step. It
/// belongs to the nearest <see cref="Engine.Body"/> on its object or above; without one it is static.
/// </summary>
public abstract class Collider : Component
{
    private Vector3 _center;
    private bool _isTrigger;
    private int _seen = -1;

    /// <summary>A trigger blocks nothing and reports what enters and leaves it.</summary>
    [Authored]
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger == value) return;
            var listed = Listed;
            if (listed) Physics.Space.Remove(this);
            _isTrigger = value;
            if (listed) Physics.Space.Add(this);
        }
    }

    /// <summary>The centre in the object's local space.</summary>
    [Authored]
    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            Reshape();
        }
    }

    /// <summary>Extra layers to collide with, beyond those of the collider's own layer.</summary>
    [Authored]
    public LayerMask Include { get; set; }

    /// <summary>Layers that the collider never collides with.</summary>
    [Authored]
    public LayerMask Exclude { get; set; }

    /// <summary>The body that the collider belongs to. Null for a static collider.</summary>
    public Body? Body { get; private set; }

    /// <summary>The box around the collider in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            Settle();
            var bounds = Bounds.Empty;
            foreach (var piece in Pieces) bounds = bounds.With(piece.Bounds);
            return bounds;
        }
    }

    /// <summary>Returns whether the layers and masks of two colliders let them collide.</summary>
    internal bool Meets(Collider other)
    {
        var (layer, others) = (Object.Layer, other.Object.Layer);
        if (Exclude.Has(others) || other.Exclude.Has(layer) || (Body is not null && Body == other.Body)) return false;
        return Physics.Meet(layer, others) || Include.Has(others) || other.Include.Has(layer);
    }

    internal Piece[] Pieces { get; private protected set; } = [];

    internal bool Listed;

    /// <summary>True if the shapes have moved since the broad phase was last updated.</summary>
    internal bool Moved;

    /// <summary>Updates the shapes from the object's transform.</summary>
    internal void Settle()
    {
        if (_seen == Transform.Version) return;
        _seen = Transform.Version;
        Body = Object.GetInParents<Body>();
        Place(Transform.ToWorldPoint(_center), Transform.Rotation, Vector3.Abs(Transform.WorldScale));
        Moved = true;
    }

    protected internal override void Enabling() => Physics.Space.Add(this);

    protected internal override void Disabling() => Physics.Space.Remove(this);

    /// <summary>Rebuilds the shapes after the size, form or body has changed.</summary>
    internal void Reshape()
    {
        _seen = -1;
        if (Listed) Physics.Space.Follow(this);
    }

    private protected abstract void Place(Vector3 position, Quaternion rotation, Vector3 scale);
}
