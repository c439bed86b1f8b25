using System;
using System.Numerics;

namespace Engine.Models;

/// <summary>Copies in rows: across and forward they spread from the middle, upwards they are stacked.</summary>
internal sealed class Repeat : Group
{
    /// <summary>How many along x, y and z.</summary>
    [Authored(Required = true)]
    public Vector3 Count { get; set; } = Vector3.One;

    [Authored(Required = true)]
    public Vector3 Step { get; set; }

    /// <summary>Copies to leave out, counted along x, then y, then z from 0.</summary>
    [Authored]
    public int[] Skip { get; set; } = [];

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var before = into.Place;
        var number = 0;
        for (var z = 0; z < (int)Count.Z; z++)
        {
            for (var y = 0; y < (int)Count.Y; y++)
            {
                for (var x = 0; x < (int)Count.X; x++)
                {
                    if (Array.IndexOf(Skip, number++) >= 0) continue;
                    var at = new Vector3(x - ((int)Count.X - 1) / 2f, y, z - ((int)Count.Z - 1) / 2f) * Step;
                    into.Place = Matrix4x4.CreateTranslation(at) * before;
                    base.Make(into, scope);
                }
            }
        }
        into.Place = before;
    }
}

/// <summary>Copies around the upright axis.</summary>
internal sealed class Around : Group
{
    [Authored(Required = true)]
    public int Count { get; set; } = 2;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var before = into.Place;
        for (var i = 0; i < Count; i++)
        {
            into.Place = Matrix4x4.CreateRotationY(MathF.Tau * i / Count) * before;
            base.Make(into, scope);
        }
        into.Place = before;
    }
}

/// <summary>Its parts as they are and once more on the other side of the middle; joints change from "Left" to "Right".</summary>
internal sealed class Mirror : Group
{
    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        base.Make(into, scope);
        var before = into.Place;
        into.Place = Matrix4x4.CreateScale(-1, 1, 1) * before;
        into.Mirrored = !into.Mirrored;
        base.Make(into, scope);
        into.Mirrored = !into.Mirrored;
        into.Place = before;
    }
}
