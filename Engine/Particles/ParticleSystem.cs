using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// An effect of many small things: dust, sparks, leaves, coins. In the world they are solid little shapes or lights on
/// scaled time; on a canvas a <see cref="ParticleImage"/> shows them, while the game is paused too. Effects below it
/// play along.
/// </summary>
public sealed class ParticleSystem : FreeRenderer
{
    private Particle[] _particles = [];
    private Bounds _bounds;
    private float _time;
    private float _due;
    private bool _emitting;

    [Authored] public bool PlayOnActivate { get; set; } = true;

    [Authored] public bool Loop { get; set; }

    /// <summary>Seconds in which particles appear, or of one round of a loop.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public int MaxParticles { get; set; } = 200;

    /// <summary>New particles per second.</summary>
    [Authored] public float Rate { get; set; }

    [Authored] private List<Burst> bursts = [];

    [Authored] public ParticleShape Shape { get; set; }

    /// <summary>What each particle is, one metre large for size 1. Without it they are soft lights.</summary>
    [Authored] public Mesh? Mesh { get; set; }

    /// <summary>Draws lights as long as the way that they fly in so many seconds.</summary>
    [Authored] public float Stretch { get; set; }

    /// <summary>Of the shape, in metres or canvas units.</summary>
    [Authored] public Vector3 ShapeSize { get; set; }

    /// <summary>Of a cone, from its middle line.</summary>
    [Authored] public float Angle { get; set; } = 20;

    [Authored] public Spread Life { get; set; } = 1;

    [Authored] public Spread Speed { get; set; } = 1;

    [Authored] public Spread Size { get; set; } = 0.2f;

    /// <summary>Degrees per second.</summary>
    [Authored] public Spread Spin { get; set; }

    /// <summary>Speed gained each second.</summary>
    [Authored] public Vector3 Pull { get; set; }

    /// <summary>The share of the speed that a second takes away.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>One of these is picked for each particle.</summary>
    [Authored] public List<Color> Colors { get; set; } = [Color.White];

    /// <summary>A factor over the life from 0 to 1.</summary>
    [Authored] public Curve SizeOverLife { get; set; } = new(new CurveKey(0, 1), new CurveKey(1, 0, -2));

    /// <summary>A tint over the life from 0 to 1. What a solid particle lacks in alpha makes it glow.</summary>
    [Authored] public Gradient ColorOverLife { get; set; } = new();

    /// <summary>Particles move along with the effect instead of staying behind.</summary>
    [Authored] public bool Attached { get; set; }

    /// <summary>The colour of all new particles.</summary>
    public Color StartColor
    {
        get => Colors.Count > 0 ? Colors[0] : Color.White;
        set => Colors = [value];
    }

    /// <summary>How many bursts there are; further ones repeat the last.</summary>
    public int BurstCount
    {
        get => bursts.Count;
        set
        {
            if (bursts.Count == 0 && value > 0) bursts.Add(new Burst());
            if (value < bursts.Count) bursts.RemoveRange(value, bursts.Count - value);
            while (bursts.Count < value) bursts.Add(bursts[^1]);
        }
    }

    /// <summary>Until all has been emitted and the last particle is gone, or until it is stopped.</summary>
    public bool IsPlaying { get; private set; }

    public int Count { get; private set; }

    /// <summary>Around all particles as they were last moved.</summary>
    public override Bounds Bounds => Attached ? _bounds.Transformed(Transform.ToWorld) : _bounds;

    internal ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, Count);

    internal bool OnCanvas => Transform is RectTransform;

    [Callable]
    public void Play() => Play(true);

    public void Play(bool withChildren)
    {
        // Existing particles stay. Only the emission restarts.
        _time = _due = 0;
        IsPlaying = _emitting = true;
        if (withChildren) ForChildren(static child => child.Play(false));
    }

    [Callable]
    public void Stop() => Stop(false);

    /// <summary>Ends the emission; particles live on unless they are cleared.</summary>
    public void Stop(bool clear, bool withChildren = true)
    {
        IsPlaying = _emitting = false;
        if (clear) Count = 0;
        if (withChildren) ForChildren(clear ? static child => child.Stop(true, false) : static child => child.Stop(false, false));
    }

    /// <summary>Whether anything of it can still be seen or is still to come.</summary>
    public bool IsShowing(bool withChildren = true)
    {
        if (IsPlaying || Count > 0) return true;
        if (!withChildren) return false;
        foreach (var child in Transform.Children)
            foreach (var below in child.Object.GetAllInChildren<ParticleSystem>())
                if (below.IsShowing(false)) return true;
        return false;
    }

    /// <summary>Where the particles are now, in the world or in the effect's own space.</summary>
    public void GetPositions(List<Vector3> into)
    {
        into.Clear();
        foreach (ref readonly var particle in Particles) into.Add(particle.Position);
    }

    /// <summary>Called once per frame; by hand it runs the effect ahead.</summary>
    public void Step(float delta)
    {
        if (delta <= 0 || (!IsPlaying && Count == 0)) return;
        Move(delta);
        if (_emitting) Emit(delta);
        if (!_emitting && Count == 0) IsPlaying = false;
        Measure();
    }

    internal override void Draw(Camera camera) => ParticlePainter.Draw(this, camera);

    protected internal override void Enabling()
    {
        ParticleLoop.Systems.Add(this);
        if (!OnCanvas) base.Enabling();
        Count = 0;
        if (PlayOnActivate) Play(false);
    }

    protected internal override void Disabling()
    {
        ParticleLoop.Systems.Remove(this);
        base.Disabling();
        Stop(true, false);
    }

    private void Move(float delta)
    {
        var keep = MathF.Pow(1 - Math.Clamp(Drag, 0, 1), delta);
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref _particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Lifetime)
            {
                particle = _particles[--Count];
                i--;
                continue;
            }
            particle.Velocity = (particle.Velocity + Pull * delta) * keep;
            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
        }
    }

    private void Emit(float delta)
    {
        var before = _time;
        _time += delta;
        _due += Rate * MathF.Min(delta, Loop ? delta : MathF.Max(Duration - before, 0));
        foreach (var burst in bursts)
        {
            // Each round of a loop bursts again, also when a long frame covers several.
            for (var at = burst.At; at < _time; at += Duration)
            {
                if (at >= before) _due += MathF.Round(burst.Count.At(ParticleChance.Next()));
                if (!Loop || Duration <= 0) break;
            }
        }
        for (; _due >= 1; _due--) Add();
        if (Loop && Duration > 0) _time %= Duration;
        else if (_time >= Duration) _emitting = false;
    }

    private void Add()
    {
        if (Count >= MaxParticles) return;
        if (Count == _particles.Length) Array.Resize(ref _particles, Math.Clamp(Count * 2, 8, Math.Max(MaxParticles, 8)));
        var (place, way) = ParticleChance.Start(Shape, ShapeSize, Angle, OnCanvas);
        var scale = 1f;
        if (!Attached)
        {
            var world = Transform.ToWorld;
            place = Vector3.Transform(place, world);
            way = Vector3.Transform(way, Transform.Rotation);
            scale = Transform.WorldScale.Y;
        }
        _particles[Count++] = new Particle
        {
            Position = place,
            Velocity = way * (Speed.At(ParticleChance.Next()) * scale),
            Axis = OnCanvas ? Vector3.UnitZ : ParticleChance.Direction(),
            Angle = ParticleChance.Next() * 360,
            Spin = Spin.At(ParticleChance.Next()) * (ParticleChance.Next() < 0.5f ? -1 : 1),
            Size = Size.At(ParticleChance.Next()) * scale,
            Lifetime = MathF.Max(Life.At(ParticleChance.Next()), 0.001f),
            Color = Colors.Count > 0 ? Colors[(int)(ParticleChance.Next() * Colors.Count)] : Color.White,
        };
    }

    private void Measure()
    {
        _bounds = Bounds.Empty;
        var largest = 0f;
        foreach (ref readonly var particle in Particles)
        {
            _bounds = _bounds.With(particle.Position);
            largest = MathF.Max(largest, particle.Size + particle.Velocity.Length() * Stretch);
        }
        if (Count > 0) _bounds = _bounds.Grown(largest);
    }

    private void ForChildren(Action<ParticleSystem> call)
    {
        foreach (var child in Transform.Children)
            foreach (var below in child.Object.GetAllInChildren<ParticleSystem>()) call(below);
    }

    /// <summary>Many at once.</summary>
    public sealed class Burst
    {
        /// <summary>Seconds after the start.</summary>
        [Authored] public float At { get; private set; }

        [Authored] public Spread Count { get; private set; } = 10;
    }
}
