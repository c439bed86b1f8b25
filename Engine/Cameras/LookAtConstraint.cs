/*
 * Turns the object towards the weighted mean position of its living sources. Enabling and
 * disabling move a constraint in and out of the shared roster, and the callback that Begin hands
 * to the frame loop runs Turn on that roster in the constraints phase.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Keeps an object turned to its sources, after everything else has moved.</summary>
public sealed class LookAtConstraint : Component
{
    [Authored] private List<Source> sources = [];

    /// <summary>The constraint's own switch, beside that of the component.</summary>
    [Authored] public bool Active { get; set; }

    public int SourceCount => sources.Count;

    /// <summary>Adds a source and returns its index.</summary>
    public int AddSource(Transform target, float weight = 1)
    {
        sources.Add(new Source { Target = target, Weight = weight });
        return sources.Count - 1;
    }

    /// <summary>
    /// Sources after this one move down by one, so indices that AddSource returned for them no
    /// longer fit.
    /// </summary>
    public void RemoveSource(int index) => sources.RemoveAt(index);

    internal static readonly Roster<LookAtConstraint> All = new();

    internal static void Begin()
    {
        All.Clear();
        FrameLoop.Add(FramePhase.Constraints, static () => All.Run(static constraint => constraint.Turn()));
    }

    protected internal override void Enabling() => All.Add(this);

    protected internal override void Disabling() => All.Remove(this);

    private void Turn()
    {
        if (!Active) return;
        var sum = Vector3.Zero;
        var weight = 0f;
        foreach (var source in sources)
        {
            if (!source.Target.IsAlive()) continue;
            sum += source.Target.Position * source.Weight;
            weight += source.Weight;
        }
        // Weights 1 and 3 at x = 0 and x = 4 give 12 / 4 = 3. Without a living source the weight
        // stays 0 and the rotation is kept.
        if (weight > 0) Transform.LookAt(sum / weight);
    }

    public sealed class Source
    {
        [Authored(Required = true)] public Transform? Target { get; internal set; }

        [Authored] public float Weight { get; internal set; } = 1;
    }
}
