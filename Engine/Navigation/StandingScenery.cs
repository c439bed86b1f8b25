using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Everything that a navigation mesh is made from. The pieces are copies, so that another thread can read them while the scene goes on.
/// </summary>
internal sealed class StandingScenery
{
    private StandingScenery(NavigationMesh mesh) => (AgentRadius, AgentHeight, StepHeight) = (mesh.AgentRadius, mesh.AgentHeight, mesh.StepHeight);

    public float AgentRadius { get; }
    public float AgentHeight { get; }
    public float StepHeight { get; }

    /// <summary>What agents stand on, each piece with the number of its area.</summary>
    public List<(Piece Piece, byte Area)> Ground { get; } = [];

    /// <summary>What stands in their way, the ground included.</summary>
    public List<Piece> Obstacles { get; } = [];

    public static StandingScenery Of(NavigationMesh mesh)
    {
        var scenery = new StandingScenery(mesh);
        foreach (var collider in Physics.Space.Colliders)
        {
            if (collider.IsTrigger || collider.Body is not null || collider.Object.Scene != mesh.Object.Scene) continue;
            collider.Settle();
            var stands = mesh.Ground.Has(collider.Object.Layer);
            if (!stands && !mesh.Obstacles.Has(collider.Object.Layer)) continue;
            var area = stands ? WalkGridBuilder.AreaOf(collider) : default;
            foreach (var piece in collider.Pieces)
            {
                var copy = piece.Copy();
                scenery.Obstacles.Add(copy);
                if (stands) scenery.Ground.Add((copy, area));
            }
        }
        return scenery;
    }

    /// <summary>Numbers that are the same only for sceneries with the same mesh.</summary>
    public float[] Describe()
    {
        List<float> numbers = [AgentRadius, AgentHeight, StepHeight, Ground.Count];
        foreach (var (piece, area) in Ground)
        {
            numbers.Add(area);
            piece.Describe(numbers);
        }
        foreach (var piece in Obstacles) piece.Describe(numbers);
        return [.. numbers];
    }
}
