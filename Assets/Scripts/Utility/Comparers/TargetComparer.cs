using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Utility.Comparers;

/// <summary>Whom a pawn hits first: pawns before resources before the rest, and of one kind whoever is furthest ahead.</summary>
public sealed class TargetComparer(Transform reference) : IComparer<ITarget?>
{
    private const int OtherTypes = 100;
    private static readonly Dictionary<Type, int> TargetTypeOrder = new() { [typeof(Pawn)] = 0, [typeof(ResourceNode)] = 1 };

    private readonly Vector3 _referencePosition = reference.Position;

    public int Compare(ITarget? source, ITarget? target)
    {
        var (hasSource, hasTarget) = (EngineObject.IsAlive(source), EngineObject.IsAlive(target));
        if (!hasSource || !hasTarget) return hasTarget.CompareTo(hasSource);
        var byType = Order(source!).CompareTo(Order(target!));
        return byType != 0 ? byType : Ahead(target!).CompareTo(Ahead(source!));
    }

    /// <summary>Returns the target that comes first, or null for an empty list. Of equal targets the earlier one wins.</summary>
    public ITarget? First(List<ITarget> targets)
    {
        ITarget? first = null;
        foreach (var target in targets)
            if (Compare(target, first) < 0) first = target;
        return first;
    }

    private static int Order(ITarget target) => TargetTypeOrder.GetValueOrDefault(target.GetType(), OtherTypes);

    private float Ahead(ITarget target) => Vector3.Dot(reference.Forward, target.AlignedPosition - _referencePosition);
}
