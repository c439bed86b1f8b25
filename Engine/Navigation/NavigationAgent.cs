using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its object along a path over the navigation mesh and around other agents. It never turns the object. While it
/// is switched off it leaves the object alone; switched on again, it goes on from the nearest ground.
/// </summary>
public sealed class NavigationAgent : Component
{
    /// <summary>How far off the mesh an agent still finds its way back.</summary>
    private const float Reach = 2;

    /// <summary>The agent rests this much nearer than asked, so that a test against the same distance succeeds.</summary>
    private const float Margin = 0.05f;

    /// <summary>From this near a corner the agent looks whether it can cut it: in a crowd not all can touch one point.</summary>
    private const float CornerReach = 2;

    /// <summary>Seconds between two searches for a new way.</summary>
    private const float SearchPause = 0.25f;

    /// <summary>Seconds in a jam until the agent squeezes through.</summary>
    private const float Patience = 1.5f;

    private static readonly NavigationPath Detour = new();

    private readonly List<Vector3> _corners = [];
    private Navigation.Spot? _spot;
    private Vector3 _shown;
    private int _version = -1;
    private int _next;
    private bool _astray;
    private double _searched;
    private Vector2 _jammedAt;
    private float _jammed;

    /// <summary>In metres per second.</summary>
    [Authored]
    public float Speed { get; set; } = 3.5f;

    /// <summary>In metres per second squared.</summary>
    [Authored]
    public float Acceleration { get; set; } = 12;

    /// <summary>How far before the end of the path the agent stops.</summary>
    [Authored]
    public float StoppingDistance { get; set; }

    /// <summary>Slows down towards the end of the path. Without it the agent arrives at full speed.</summary>
    [Authored]
    public bool AutoBraking { get; set; } = true;

    /// <summary>From 0 for the strongest to 99: the weaker agent gives way.</summary>
    [Authored]
    public int AvoidancePriority { get; set; } = 50;

    [Authored]
    public float Radius { get; set; } = 0.3f;

    public NavigationFilter Filter { get; set; } = NavigationFilter.All;

    /// <summary>Also right after the object was put elsewhere.</summary>
    public bool OnMesh
    {
        get
        {
            if (Hooks.Running) FindMesh();
            return _spot is not null;
        }
    }

    public bool HasPath => _corners.Count > 0;

    /// <summary>If true, the agent stands still but keeps its path.</summary>
    public bool Stopped { get; set; }

    public Vector3 Velocity { get; private set; }

    /// <summary>The next corner of the path, or the agent's own place.</summary>
    public Vector3 SteeringTarget => HasPath ? _corners[_next] : Transform.Position;

    public bool CalculatePath(Vector3 target, NavigationPath path) => Navigation.CalculatePath(Transform.Position, target, path, Filter);

    /// <summary>Makes the agent follow a copy of the path. Returns false for an invalid path.</summary>
    public bool SetPath(NavigationPath path)
    {
        if (path.Status == PathStatus.Invalid || !OnMesh) return false;
        _corners.Clear();
        _corners.AddRange(path.Corners);
        _next = Math.Min(1, _corners.Count - 1);
        return true;
    }

    public void ResetPath()
    {
        _corners.Clear();
        _next = 0;
    }

    /// <summary>Where the agent would go if it were alone.</summary>
    internal Vector2 Wish { get; private set; }

    /// <summary>It has waited long enough, and passes the others as if they weren't there.</summary>
    internal bool Squeezing => _jammed > Patience;

    internal Vector2 Flat => new(Velocity.X, Velocity.Z);

    internal Vector2 Place => Navigation.Plan(_shown);

    protected internal override void Enabling()
    {
        _version = -1;
        Navigation.Add(this);
        FindMesh();
    }

    protected internal override void Disabling()
    {
        Navigation.Remove(this);
        ResetPath();
        _spot = null;
        Velocity = default;
        Wish = default;
    }

    /// <summary>Decides where to go next.</summary>
    internal void Plan(float time)
    {
        var jammed = _jammed;
        (Wish, _jammed) = (Vector2.Zero, 0);
        if (!OnMesh || !HasPath || Stopped) return;
        if (_astray && Time.Now - _searched >= SearchPause) FindWayBack();
        var to = Navigation.Plan(_corners[_next]) - Place;
        while (_next < _corners.Count - 1
            && (to.Length() < MathF.Max(Velocity.Length() * time, 0.05f) || (to.Length() < CornerReach && Sees(_corners[_next + 1]))))
            to = Navigation.Plan(_corners[++_next]) - Place;

        var left = to.Length();
        for (var i = _next; i < _corners.Count - 1; i++) left += Vector3.Distance(_corners[i], _corners[i + 1]);
        left -= MathF.Max(StoppingDistance - Margin, 0);
        if (left < 0.001f) return;
        // Near the end it is no jam: somebody else stands there.
        if (left > CornerReach && Vector2.Distance(Place, _jammedAt) < Radius * 4) _jammed = jammed + time * MathF.Min(Speed, 1);
        else _jammedAt = Place;
        var speed = AutoBraking ? MathF.Min(Speed, MathF.Sqrt(2 * Acceleration * 0.7f * left)) : Speed;
        Wish = Vector2.Normalize(to) * MathF.Min(speed, left / time);
    }

    internal void Move(Vector2 velocity, float time)
    {
        if (_spot is not { } spot) return;
        var change = velocity - Flat;
        var most = Acceleration * time;
        // Braking for the last centimetres must be exact.
        if (change.Length() > most && velocity.LengthSquared() > Flat.LengthSquared()) velocity = Flat + change / change.Length() * most;
        Shift(spot, velocity * time);
        velocity = (Place - Navigation.Plan(spot.Ground)) / time;
        Velocity = new Vector3(velocity.X, (_shown.Y - spot.Ground.Y) / time, velocity.Y);
    }

    /// <summary>Moves the agent when another one pushes it aside.</summary>
    internal void Shove(Vector2 by)
    {
        if (_spot is { } spot) Shift(spot, by);
    }

    /// <summary>Others have pushed the agent to where something stands between it and its next corner.</summary>
    private void FindWayBack()
    {
        (_astray, _searched) = (false, Time.Now);
        if (!Sees(_corners[_next]) && CalculatePath(_corners[^1], Detour)) SetPath(Detour);
    }

    private bool Sees(Vector3 point) => _spot is { } spot && spot.Mesh.Grid!.Sees(spot.Place, Navigation.Plan(spot.Ground), point, Filter);

    private void Shift(Navigation.Spot spot, Vector2 by)
    {
        if (by == Vector2.Zero) return;
        var (place, at) = (spot.Place, Navigation.Plan(spot.Ground));
        _astray |= !spot.Mesh.Grid!.Walk(ref place, ref at, by, Filter, true);
        Stand(spot with { Place = place, Ground = spot.Mesh.Grid.Ground(place, at) });
    }

    private void Stand(Navigation.Spot spot)
    {
        _spot = spot;
        Transform.Position = spot.Ground;
        _shown = Transform.Position;
    }

    /// <summary>Again after the mesh has changed, or somebody else has moved the object.</summary>
    private void FindMesh()
    {
        if (_version == Navigation.Version && Vector3.DistanceSquared(Transform.Position, _shown) < 1e-8f) return;
        _version = Navigation.Version;
        _shown = Transform.Position;
        _spot = null;
        if (Navigation.Locate(Transform.Position, Reach, Filter) is { } spot) Stand(spot);
    }
}
