using System;
using System.Numerics;

namespace Engine;

/// <summary>Draws the <see cref="ParticleSystem"/> of the same object on a canvas, in canvas order and past no mask.</summary>
public sealed class ParticleImage : Graphic
{
    private ParticleSystem? _system;
    private bool _drawn;

    public ParticleImage() => RayTarget = false;

    /// <summary>The picture of each particle. If it is null, particles are small squares.</summary>
    [Authored]
    public Sprite? Sprite { get; set => Set(ref field, value); }

    protected internal override Rect Reach
    {
        get
        {
            var reach = default(Rect);
            if (_system is null) return reach;
            foreach (ref readonly var particle in _system.Particles)
            {
                var (place, size) = Place(particle, _system);
                reach = reach.Union(new Rect(place, Vector2.Zero).Grow(size * 0.75f));
            }
            return reach;
        }
    }

    protected internal override void Draw(CanvasPen pen)
    {
        if (_system is null) return;
        foreach (ref readonly var particle in _system.Particles)
        {
            var (place, size) = Place(particle, _system);
            if (size <= 0) continue;
            var picture = Sprite?.Draw(Sprite.Size.X * pen.Density, Sprite.Size.Y * pen.Density) ?? Pictures.Solid;
            var (sin, cos) = MathF.SinCos(particle.Angle * Rotations.ToRadians);
            var (right, up) = (new Vector2(cos, sin) * size / 2, new Vector2(-sin, cos) * size / 2);
            pen.Draw(picture, place - right - up, place - right + up, place + right + up, place + right - up,
                picture.Uv, Color * particle.Color * _system.ColorOverLife.Evaluate(particle.Life));
        }
    }

    protected internal override void Waking() => _system = Get<ParticleSystem>();

    /// <summary>Particles move in every frame. After the last one has gone, one more redraw removes it.</summary>
    protected internal override void LateUpdating()
    {
        var any = _system is { Count: > 0 };
        if (any || _drawn) Redraw();
        _drawn = any;
    }

    private (Vector2 Place, float Size) Place(in Particle particle, ParticleSystem system)
    {
        var size = particle.Size * system.SizeOverLife.Evaluate(particle.Life);
        if (system.Attached) return (new Vector2(particle.Position.X, particle.Position.Y), size);
        var local = RectTransform.ToLocalPoint(particle.Position);
        return (new Vector2(local.X, local.Y), size / MathF.Max(RectTransform.WorldScale.Y, 1e-4f));
    }
}
