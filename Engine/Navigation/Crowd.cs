using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Moves all agents each frame, and keeps them out of each other's way.</summary>
internal sealed class Crowd
{
    /// <summary>Agents look this many seconds ahead.</summary>
    private const float Horizon = 1.5f;

    /// <summary>Ways to turn aside, in degrees. The right hand comes first, so that two who meet pass each other.</summary>
    private static readonly float[] Turns = [0, -20, 20, -40, 40, -65, 65, -95, 95, 150];

    private static readonly float[] Speeds = [1, 0.55f];

    private readonly List<NavigationAgent> _agents = [];
    private readonly List<NavigationAgent> _moving = [];
    private readonly List<NavigationAgent> _near = [];
    private Vector2[] _velocities = [];

    public void Add(NavigationAgent agent) => _agents.Add(agent);

    public void Remove(NavigationAgent agent) => _agents.Remove(agent);

    public void Move()
    {
        var time = Time.Delta;
        if (time <= 0) return;
        _moving.Clear();
        foreach (var agent in _agents)
        {
            agent.Plan(time);
            if (agent.OnMesh) _moving.Add(agent);
        }
        if (_velocities.Length < _moving.Count) _velocities = new Vector2[_moving.Count * 2];
        for (var i = 0; i < _moving.Count; i++) _velocities[i] = Choose(_moving[i]);
        for (var i = 0; i < _moving.Count; i++) _moving[i].Move(_velocities[i], time);
        for (var i = 0; i < _moving.Count; i++)
            for (var j = i + 1; j < _moving.Count; j++) Part(_moving[i], _moving[j]);
    }

    /// <summary>Returns the velocity that is nearest to the wanted one without a collision soon.</summary>
    private Vector2 Choose(NavigationAgent agent)
    {
        FindNear(agent);
        var wish = agent.Wish;
        if (_near.Count == 0 || agent.Squeezing || wish == Vector2.Zero) return wish;
        var (best, lowest) = (wish, Cost(agent, wish, wish));
        if (lowest <= 0) return wish;
        foreach (var speed in Speeds)
        {
            foreach (var turn in Turns)
            {
                var (sin, cos) = MathF.SinCos(turn * Rotations.ToRadians);
                var velocity = new Vector2(wish.X * cos - wish.Y * sin, wish.X * sin + wish.Y * cos) * speed;
                var cost = Cost(agent, velocity, wish);
                if (cost < lowest) (best, lowest) = (velocity, cost);
            }
        }
        return Cost(agent, Vector2.Zero, wish) < lowest ? Vector2.Zero : best;
    }

    /// <summary>Only those who are as strong or stronger count; the others will give way.</summary>
    private void FindNear(NavigationAgent agent)
    {
        _near.Clear();
        var reach = agent.Speed * Horizon * 2;
        foreach (var other in _moving)
        {
            if (other == agent || other.AvoidancePriority > agent.AvoidancePriority) continue;
            if (Vector2.DistanceSquared(other.Place, agent.Place) < reach * reach) _near.Add(other);
        }
    }

    private float Cost(NavigationAgent agent, Vector2 velocity, Vector2 wish)
    {
        var cost = Vector2.Distance(velocity, wish) / MathF.Max(agent.Speed, 0.1f);
        foreach (var other in _near)
        {
            var time = Meeting(other.Place - agent.Place, velocity - other.Flat, agent.Radius + other.Radius);
            if (time < Horizon) cost += 1.5f * (Horizon - time) / Horizon / MathF.Max(time, 0.2f);
        }
        return cost;
    }

    /// <summary>When two circles touch, if one of them moves on like this.</summary>
    private static float Meeting(Vector2 apart, Vector2 closing, float reach)
    {
        var towards = Vector2.Dot(apart, closing);
        if (towards <= 0) return float.MaxValue;
        var gap = apart.LengthSquared() - reach * reach;
        if (gap <= 0) return 0;
        var speed = closing.LengthSquared();
        var root = towards * towards - speed * gap;
        return root < 0 ? float.MaxValue : (towards - MathF.Sqrt(root)) / speed;
    }

    /// <summary>Two that overlap all the same are pushed apart: the weaker one, or both by half.</summary>
    private static void Part(NavigationAgent a, NavigationAgent b)
    {
        var apart = b.Place - a.Place;
        var reach = a.Radius + b.Radius;
        var squared = apart.LengthSquared();
        if (squared >= reach * reach || a.Squeezing || b.Squeezing) return;
        var distance = MathF.Sqrt(squared);
        var way = distance > 1e-4f ? apart / distance : Vector2.UnitX;
        var push = way * MathF.Min((reach - distance) * 0.5f, 0.05f);
        var share = a.AvoidancePriority == b.AvoidancePriority ? 0.5f : a.AvoidancePriority > b.AvoidancePriority ? 1 : 0;
        a.Shove(-push * share);
        b.Shove(push * (1 - share));
    }
}
