/*
 * Builds a three-sided prism as a Solid, standing on y 0 and shaded by height from eaves to ridge.
 */
using System.Numerics;

namespace Engine.Models;

/// <summary>A gabled roof; its ridge runs along z.</summary>
internal sealed class Gable : Body
{
    [Authored(Required = true)]
    public Vector3 Size { get; set; } = Vector3.One;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var (x, y, z) = (Size.X / 2, Size.Y, Size.Z / 2);
        var shade = Shade(into, scope);
        // Corners 0 to 2 are the back triangle, 3 to 5 the front one; 2 and 5 end the ridge.
        new Solid([new(-x, 0, -z), new(x, 0, -z), new(0, y, -z), new(-x, 0, z), new(x, 0, z), new(0, y, z)],
            [0, 2, 1], [4, 5, 3], [3, 5, 2, 0], [1, 2, 5, 4], [3, 0, 1, 4])
            .Build(into, Bevel, at => shade(at.Y / Size.Y));
    }
}
