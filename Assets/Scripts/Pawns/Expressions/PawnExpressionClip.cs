using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Tarnwick.Pawns.Expressions;

/// <summary>Something that any pawn can act out: a wave, a stun, a death.</summary>
public sealed class PawnExpressionClip : Asset
{
    private float? _maxDuration;

    /// <summary>One of these is picked at random each time.</summary>
    [Authored(Required = true)] public IReadOnlyList<AnimationClip> Clips { get; private set; } = [];

    [Authored] public float Speed { get; private set; } = 1;

    /// <summary>The length of the longest clip.</summary>
    public float MaxDuration => _maxDuration ??= Clips.Select(clip => clip.Length).DefaultIfEmpty().Max();
}
