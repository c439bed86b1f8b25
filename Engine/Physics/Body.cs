using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Makes the colliders on the object and below it one thing that moves. A kinematic body goes where its object is put
/// and pushes others. A free one has a velocity, is stopped by walls however fast it is, and walks over low steps.
/// Contacts never turn a body: it stays upright.
/// </summary>
public sealed class Body : Component
{
    /// <summary>A body that moves further in one step was teleported, so it doesn't push others.</summary>
    private const float LongestStride = 1.5f;

    private bool _kinematic;
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _lastPosition;
    private Quaternion _lastRotation = Quaternion.Identity;
    private Vector3 _shownPosition;
    private Quaternion _shownRotation;
    private int _shown = -1;

    [Authored]
    public bool Kinematic
    {
        get => _kinematic;
        set
        {
            if (_kinematic == value) return;
            _kinematic = value;
            Ground = null;
            Velocity = AngularVelocity = Vector3.Zero;
            TakePose();
        }
    }

    /// <summary>In kilograms.</summary>
    [Authored]
    public float Mass { get; set; } = 1;

    /// <summary>The world pulls the body down, and the ground slows it. Without it the body drives itself.</summary>
    [Authored]
    public bool UseGravity { get; set; } = true;

    /// <summary>Shows the body between its last two steps, so that it moves evenly at every frame rate.</summary>
    [Authored]
    public bool Interpolate { get; set; }

    /// <summary>Edges up to this height, and up to the radius of the collider, don't stop the body.</summary>
    [Authored]
    public float StepHeight { get; set; } = 0.3f;

    /// <summary>In metres per second. That of a kinematic body is how it was moved last.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>In radians per second, about the vector's own direction.</summary>
    public Vector3 AngularVelocity { get; set; }

    /// <summary>Where the body is, not where it is shown. Setting it moves the object at once.</summary>
    public Vector3 Position
    {
        get => _kinematic ? Transform.Position : _position;
        set
        {
            _position = _lastPosition = value;
            Ground = null;
            Transform.Position = value;
            Show();
        }
    }

    public Quaternion Rotation
    {
        get => _kinematic ? Transform.Rotation : _rotation;
        set
        {
            _rotation = _lastRotation = value;
            Transform.Rotation = value;
            Show();
        }
    }

    /// <summary>In kilogram metres per second, in world space.</summary>
    public void AddImpulse(Vector3 impulse)
    {
        if (!_kinematic) Velocity += impulse / Mass;
    }

    /// <summary>The normal of the ground that the body stood on after the last step.</summary>
    internal Vector3? Ground;

    /// <summary>The solid colliders of the body in this step.</summary>
    internal readonly List<Collider> Solids = [];

    protected internal override void Enabling()
    {
        TakePose();
        Physics.Space.Add(this);
        Gather();
    }

    protected internal override void Disabling() => Physics.Space.Remove(this);

    protected internal override void Destroying() => Gather();

    /// <summary>Before a step: the object stands where the body is, unless somebody has moved it meanwhile.</summary>
    internal void BeginStep(float time)
    {
        if (_kinematic)
        {
            var (position, rotation) = (Transform.Position, Transform.Rotation);
            var moved = position - _position;
            Velocity = moved.Length() > LongestStride ? Vector3.Zero : moved / time;
            (_position, _rotation) = (position, rotation);
            return;
        }
        NoticeMoves();
        if (Interpolate) Transform.SetPose(_position, _rotation);
        Show();
    }

    /// <summary>After the simulation: the object follows the body.</summary>
    internal void EndStep(Vector3 position, float time)
    {
        (_lastPosition, _lastRotation) = (_position, _rotation);
        _position = position;
        var turn = AngularVelocity.Length() * time;
        if (turn > 1e-6f) _rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Vector3.Normalize(AngularVelocity), turn) * _rotation);
        Transform.SetPose(_position, _rotation);
        Show();
    }

    /// <summary>Pushed aside by another body within the step.</summary>
    internal void Shove(Vector3 by) => _position += by;

    /// <summary>Each frame: shows the body so far between its last two steps.</summary>
    internal void Interpolated(float fraction)
    {
        if (_kinematic || !Interpolate) return;
        NoticeMoves();
        Transform.SetPose(Vector3.Lerp(_lastPosition, _position, fraction), Quaternion.Slerp(_lastRotation, _rotation, fraction));
        Show();
    }

    /// <summary>Colliders that were there before learn whose they are.</summary>
    private void Gather()
    {
        foreach (var collider in Object.GetAllInChildren<Collider>()) collider.Reshape();
    }

    private void NoticeMoves()
    {
        if (_shown == Transform.Version) return;
        // Only what was changed counts: who turns a shown object must not set it back in place.
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        if (Vector3.DistanceSquared(position, _shownPosition) > 1e-10f)
        {
            _position = _lastPosition = position;
            Ground = null;
        }
        if (MathF.Abs(Quaternion.Dot(rotation, _shownRotation)) < 0.9999999f) _rotation = _lastRotation = rotation;
    }

    private void TakePose()
    {
        if (Object is null) return;
        _position = _lastPosition = Transform.Position;
        _rotation = _lastRotation = Transform.Rotation;
        Show();
    }

    private void Show()
    {
        _shown = Transform.Version;
        (_shownPosition, _shownRotation) = (Transform.Position, Transform.Rotation);
    }
}
