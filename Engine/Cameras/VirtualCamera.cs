using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// A view that the world camera can take; it draws nothing itself. Of several enabled ones the last to be switched on
/// is live. Alone it looks from its own transform; an <see cref="OrbitalBody"/>, a <see cref="Composer"/>,
/// <see cref="CameraWalls"/>, a <see cref="CameraOffset"/> or a <see cref="CameraShake"/> on the same object shape its view.
/// </summary>
public class VirtualCamera : Component
{
    private static readonly List<VirtualCamera> Switched = [];
    private bool _cut = true;

    /// <summary>The vertical field of view in degrees.</summary>
    [Authored] public float FieldOfView { get; set; } = 30;

    /// <summary>The near and the far plane while this view is live. If null, the world camera keeps its own.</summary>
    [Authored] public Vector2? ClipRange { get; set; }

    [Authored] public Transform? Follow { get; set; }

    [Authored] public Transform? LookAt { get; set; }

    /// <summary>The view as it was last worked out.</summary>
    public CameraView View { get; private set; }

    /// <summary>The one that is to be seen now.</summary>
    public static VirtualCamera? Live => Switched.Count > 0 ? Switched[^1] : null;

    /// <summary>Forgets where the view was: it jumps to its target instead of gliding there.</summary>
    public void Cut() => _cut = true;

    /// <summary>Updates the view, even if this camera isn't live.</summary>
    public void UpdateState(Vector3 up, float delta)
    {
        float? since = _cut ? null : delta;
        var view = Place(up, since);
        _cut = false;
        if (Follow.IsAlive() && Get<CameraWalls>() is { } walls) view = view with { Position = walls.Clear(view.Position, Follow, since) };
        var shift = (Get<CameraOffset>()?.Offset ?? default) + (Get<CameraShake>()?.Swing(delta) ?? default);
        View = view with { Position = view.Position + Vector3.Transform(shift, view.Rotation) };
    }

    /// <summary>The view without its offset. Without a delta there is nothing to glide from.</summary>
    protected virtual CameraView Place(Vector3 up, float? delta)
    {
        var position = Follow.IsAlive() && Get<OrbitalBody>() is { } body ? body.Place(Follow, delta) : Transform.Position;
        var rotation = LookAt.IsAlive() && Get<Composer>() is { } composer
            ? composer.Aim(position, LookAt.Position, FieldOfView, up, delta) : Transform.Rotation;
        Transform.SetPose(position, rotation);
        return new CameraView(position, rotation, FieldOfView);
    }

    protected internal override void Enabling()
    {
        Switched.Add(this);
        _cut = true;
    }

    protected internal override void Disabling() => Switched.Remove(this);
}
