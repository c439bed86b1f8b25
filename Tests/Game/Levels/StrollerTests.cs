/*
 * Lets one stroller walk his route with a pawn standing on it, and tracks how near he comes and
 * how far he gets.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Tests.Pawns;

namespace Tarnwick.Tests.Levels;

public sealed class StrollerTests : PawnTest
{
    [Fact]
    public void AStrollerGoesAroundWhoeverStandsInTheWayAndComesBack()
    {
        var street = new SceneObject("Street");
        // With the street at Middle, the stroller's local position can be compared with the pawn's
        // Place.
        street.Transform.Position = Middle;
        var stroller = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Stroller"), street.Transform).Transform;
        Put(new(0, 0, 2));

        // The template's own route leads 4 m to the north.
        var (nearest, farthest) = (float.MaxValue, 0f);
        // The loop ends once he has been 4 m out and is back, or after 600 frames.
        for (var i = 0; i < 600 && (farthest < 4 || stroller.LocalPosition.Z > 0.1f); i++)
        {
            Frames(1);
            nearest = MathF.Min(nearest, Vector3.Distance(stroller.LocalPosition, Place));
            farthest = MathF.Max(farthest, stroller.LocalPosition.Z);
        }
        Assert.InRange(nearest, 0.6f, 1);
        Assert.Equal((4f, 0f), (MathF.Round(farthest, 1), MathF.Round(stroller.LocalPosition.Z)));
        // The pawn must not have been pushed aside.
        Assert.InRange(Vector3.Distance(Place, new(0, 0, 2)), 0, 0.1f);
    }
}
