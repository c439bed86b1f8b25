using Engine;

namespace Tarnwick.Utility.Animations;

/// <summary>A clip that replaces one of <see cref="Constants.AnimatorConstants.Pawn.Overrides"/>.</summary>
public readonly record struct AnimatorOverride(string Key, AnimationClip? Clip);
