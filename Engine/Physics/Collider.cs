using System.Numerics;

namespace Engine;

/// <summary>
/// The solid or trigger volume of an object. It follows its object, scale included, at each step of the physics, and
/// belongs to the nearest <see cref="Engine.Body"/> on its object or above. Without one it stands still.
/// </summary>
public abstract class Collider : Component
{
    private Vector3 _center;
    private bool _isTrigger;
    private int _seen = -1;

    /// <summary>A trigger lets everything through and tells who enters and leaves.</summary>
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

    /// <summary>In the space of the object.</summary>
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

    /// <summary>Layers that the collider meets although its own layer doesn't.</summary>
    [Authored]
    public LayerMask Include { get; set; }

    /// <summary>Layers that the collider never meets.</summary>
    [Authored]
    public LayerMask Exclude { get; set; }

    /// <summary>None for what stands still.</summary>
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

    /// <summary>Whether two colliders feel each other, by their layers and masks.</summary>
    internal bool Meets(Collider other)
    {
        var (layer, others) = (Object.Layer, other.Object.Layer);
        if (Exclude.Has(others) || other.Exclude.Has(layer) || (Body is not null && Body == other.Body)) return false;
        return Physics.Meet(layer, others) || Include.Has(others) || other.Include.Has(layer);
    }

    internal Piece[] Pieces { get; private protected set; } = [];

    internal bool Listed;

    /// <summary>The pieces have moved since the space last looked.</summary>
    internal bool Moved;

    /// <summary>Brings the pieces in line with the object.</summary>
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

    /// <summary>The size, the form or the body has changed.</summary>
    internal void Reshape()
    {
        _seen = -1;
        if (Listed) Physics.Space.Follow(this);
    }

    private protected abstract void Place(Vector3 position, Quaternion rotation, Vector3 scale);
}
