using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Models;

/// <summary>One step of a recipe.</summary>
internal abstract class Shape
{
    /// <summary>The middle of its underside.</summary>
    [Authored]
    public Vector3 At { get; set; }

    /// <summary>Pitch, heading and roll in degrees, around that point.</summary>
    [Authored]
    public Vector3 Turn { get; set; }

    public void Build(ModelBuilder into, BuildScope scope)
    {
        var before = into.Place;
        if (Turn != default || At != default) into.Place = Matrix4x4.CreateFromQuaternion(Rotations.FromEuler(Turn)) * Matrix4x4.CreateTranslation(At) * before;
        Make(into, scope);
        into.Place = before;
    }

    protected abstract void Make(ModelBuilder into, BuildScope scope);
}

/// <summary>A shape with a surface.</summary>
internal abstract class Body : Shape
{
    [Authored(Required = true)]
    public Paint Color { get; set; }

    /// <summary>How wide its edges are rounded, in metres.</summary>
    [Authored]
    public float Bevel { get; set; } = 0.03f;

    /// <summary>How bright the lower end is beside the upper one: below 1 it looks shaded by the ground.</summary>
    [Authored]
    public float Fade { get; set; } = 1;

    /// <summary>How much it shines by itself, from 0 to 1.</summary>
    [Authored]
    public float Glow { get; set; }

    /// <summary>How much copies may differ in brightness, such as 0.05.</summary>
    [Authored]
    public float Vary { get; set; }

    /// <summary>The colour at each height, from 0 at the underside to 1 at the top.</summary>
    protected Func<float, Color> Shade(ModelBuilder into, BuildScope scope)
    {
        var chance = Chance(into.Place.Translation);
        var color = scope.Resolve(Color, chance, this);
        if (Vary > 0) color *= 1 + Vary * (chance * 2 - 1);
        color = color.WithAlpha(1 - Glow);
        return height => Engine.Color.Lerp(color * Fade, color, Math.Clamp(height, 0, 1)).WithAlpha(color.A);
    }

    /// <summary>From 0 to 1, always the same at the same place.</summary>
    private static float Chance(Vector3 at)
    {
        var hash = 2166136261u;
        foreach (var part in (ReadOnlySpan<float>)[at.X, at.Y, at.Z]) hash = (hash ^ (uint)(int)MathF.Round(part * 50)) * 2654435761u ^ hash >> 13;
        return ((hash ^ hash >> 16) & 0xFFFF) / 65536f;
    }
}

/// <summary>Shapes that are placed together.</summary>
internal class Group : Shape
{
    [Authored(Inner = true)]
    public List<Shape> Shapes { get; set; } = [];

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        foreach (var shape in Shapes) shape.Build(into, scope);
    }
}
