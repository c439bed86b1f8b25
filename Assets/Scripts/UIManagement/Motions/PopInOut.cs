using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Motions;

/// <summary>
/// Shows and hides its object by scale and alpha, in real time. Put it on any panel, or derive a panel from it.
/// Showing what is visible and hiding what is hidden do nothing.
/// </summary>
public class PopInOut : CanvasComponent
{
    private Tween? _tween;
    private bool? _visible;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored] private Ease showEase = Ease.OutBack;
    [Authored] private Ease hideEase = Ease.OutCubic;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    public event Action? OnShow;
    public event Action? OnShown;
    public event Action? OnHide;
    public event Action? OnHidden;

    /// <summary>It changes when an animation starts. Setting it shows and hides nothing.</summary>
    public bool Visible
    {
        get => _visible ??= Object.ActiveSelf;
        set => _visible = value;
    }

    public void SetVisible(bool visible, bool animate = true)
    {
        if (!visible && !Object.ActiveInHierarchy) animate = false;
        if (visible == Visible)
        {
            // An instant change also cuts short an animation that is heading the same way.
            if (!animate && _tween.Running()) _tween.Finish();
            return;
        }
        _visible = visible;
        _tween?.Kill();
        canvasGroup.BlocksRays = visible;
        (visible ? OnShow : OnHide).TryInvoke();
        if (visible) Object.SetActive(true);
        if (!animate)
        {
            Arrive();
            return;
        }
        Pose(visible ? 0 : 1);
        _tween = visible ? Tweens.Run(0, 1, showDuration, Pose).Ease(showEase) : Tweens.Run(1, 0, hideDuration, Pose).Ease(hideEase);
        _tween.For(this).Unscaled().OnComplete(Arrive);
    }

    [Callable]
    public void Show() => SetVisible(true);

    [Callable]
    public void Hide() => SetVisible(false);

    public void ShowInstant() => SetVisible(true, animate: false);

    public void HideInstant() => SetVisible(false, animate: false);

    protected override void Disabling()
    {
        if (!_tween.Running()) return;
        _tween.Kill();
        Pose(Visible ? 1 : 0);
    }

    private void Arrive()
    {
        Pose(Visible ? 1 : 0);
        if (!Visible) Object.SetActive(false);
        (Visible ? OnShown : OnHidden).TryInvoke();
    }

    private void Pose(float shown)
    {
        canvasGroup.Alpha = MathF.Min(shown, 1);
        Transform.LocalScale = new Vector3(shown);
    }
}
