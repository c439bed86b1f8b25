using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Tools.Skins;

/// <summary>How a tool looks, moves and sounds at one level. Its model stands upright, with the grip at the origin.</summary>
public sealed class ToolSkinRecord : ItemRecord
{
    [Authored(Required = true)] public Mesh Mesh { get; private set; } = null!;
    [Authored] public Orientation WieldOrientation { get; private set; } = new();
    [Authored] public Orientation HolsterOrientation { get; private set; } = new();

    /// <summary>Plays on the tool for as long as its pawn attacks.</summary>
    [Authored] public ParticleSystem? AttackEffect { get; private set; }

    [Authored] public Orientation AttackEffectOrientation { get; private set; } = new();

    /// <summary>Replaces the pawn's own attack clip when it is set.</summary>
    [Authored] public AnimationClip? AttackAnimationClip { get; private set; }

    [Authored] public string AttackSound { get; private set; } = "";
}
