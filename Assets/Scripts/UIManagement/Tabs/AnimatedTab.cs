using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>A tab that blends between its deselected and its selected look, in real time.</summary>
public abstract class AnimatedTab : Tab
{
    private Tween? _animation;
    private float _blend;

    [Authored] public float AnimationDuration { get; private set; } = 0.3f;
    [Authored] public Ease AnimationEase { get; private set; } = Ease.Linear;

    /// <param name="selected">0 is the deselected look and 1 the selected one.</param>
    protected abstract void Pose(float selected);

    protected sealed override void ShowSelection(bool animate)
    {
        _animation?.Kill();
        if (animate) _animation = Tweens.Run(_blend, Selected ? 1 : 0, AnimationDuration, Blend).Ease(AnimationEase).For(this).Unscaled();
        else Blend(Selected ? 1 : 0);
    }

    private void Blend(float selected) => Pose(_blend = selected);
}
