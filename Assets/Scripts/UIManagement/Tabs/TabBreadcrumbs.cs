using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>Animates the badge of a tab whenever the tab is selected or deselected.</summary>
public abstract class TabFollower : Component
{
    private Tween? _animation;
    private float _blend;

    [Authored(Required = true)] protected Tab Tab { get; private set; } = null!;

    protected abstract (float Duration, Ease Ease) Timing { get; }

    /// <param name="selected">0 is the deselected look and 1 the selected one.</param>
    protected abstract void Pose(float selected);

    protected override void Enabling()
    {
        Tab.OnSelected += Follow;
        Tab.OnDeselected += Follow;
        Blend(Tab.Selected ? 1 : 0);
    }

    protected override void Disabling()
    {
        Tab.OnSelected -= Follow;
        Tab.OnDeselected -= Follow;
        _animation?.Kill();
    }

    private void Follow(Tab tab)
    {
        _animation?.Kill();
        _animation = Tweens.Run(_blend, tab.Selected ? 1 : 0, Timing.Duration, Blend).Ease(Timing.Ease).For(this).Unscaled();
    }

    private void Blend(float selected) => Pose(_blend = selected);
}

/// <summary>Moves a badge between two positions.</summary>
public sealed class TabBreadcrumb : TabFollower
{
    [Authored(Required = true)] private RectTransform breadcrumb = null!;
    [Authored] private Vector2 unselectedPosition;
    [Authored] private Vector2 selectedPosition;
    [Authored] private float animationDuration = 0.2f;
    [Authored] private Ease animationEase = Ease.Linear;

    protected override (float Duration, Ease Ease) Timing => (animationDuration, animationEase);

    protected override void Pose(float selected) => breadcrumb.AnchoredPosition = Vector2.Lerp(unselectedPosition, selectedPosition, selected);
}

/// <summary>Grows the badge of an <see cref="InventoryTab"/> together with the tab.</summary>
public sealed class InventoryTabBreadcrumb : TabFollower
{
    /// <summary>It holds a badge that is authored at its selected size.</summary>
    [Authored(Required = true)] private RectTransform breadcrumbParent = null!;

    protected override (float Duration, Ease Ease) Timing => (((InventoryTab)Tab).AnimationDuration, ((InventoryTab)Tab).AnimationEase);

    protected override void Pose(float selected)
    {
        breadcrumbParent.AnchoredPosition = Vector2.Lerp(new Vector2(100, 47), new Vector2(108, 75), selected);
        breadcrumbParent.LocalScale = new Vector3(float.Lerp(48f / 67, 1, selected));
    }
}
