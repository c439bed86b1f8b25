/*
 * Scales or fades a whole cell in and out. The base class holds the current tween and the events,
 * and each subclass supplies the tween and the two instant end states. Setting a scale or opacity
 * directly, like starting a new animation, kills the old tween first, so that two never write the
 * same property.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows and hides the whole cell in real time. The handlers of its events are dropped when the cell is deactivated.</summary>
public abstract class AnimationModule : ItemElementModule
{
    private Tween? _tween;

    public event Action? OnShowStart;
    public event Action? OnShowComplete;
    public event Action? OnHideStart;
    public event Action? OnHideComplete;

    /// <summary>
    /// The lambdas read the events when the tween starts and completes, so a handler added after
    /// this call can still run, and one dropped by Disable doesn't.
    /// </summary>
    public void Show(float duration, float delay = 0, Ease ease = Ease.OutBack) =>
        Play(true, duration, delay, ease).OnStart(() => OnShowStart.TryInvoke()).OnComplete(() => OnShowComplete.TryInvoke());

    public void Hide(float duration, float delay = 0, Ease ease = Ease.OutCubic) =>
        Play(false, duration, delay, ease).OnStart(() => OnHideStart.TryInvoke()).OnComplete(() => OnHideComplete.TryInvoke());

    public abstract void ShowInstant();

    public abstract void HideInstant();

    public override void Disable()
    {
        (OnShowStart, OnShowComplete, OnHideStart, OnHideComplete) = (null, null, null, null);
        // Also stops a running tween, so a cell that goes off half hidden isn't left that way.
        ShowInstant();
    }

    protected abstract Tween CreateTween(bool show, float duration);

    protected void StopTween() => _tween?.Kill();

    private Tween Play(bool show, float duration, float delay, Ease ease)
    {
        StopTween();
        return _tween = CreateTween(show, duration).Delay(delay).Ease(ease).Unscaled();
    }
}

public sealed class ScaleModule : AnimationModule
{
    private Vector3 _visibleScale = Vector3.One;

    /// <summary>A cell that is placed in a layout keeps its authored scale.</summary>
    public override void Initialize()
    {
        // The base method isn't called, because it runs Disable even on a module that is already
        // off, and that would set the scale to one before the next line reads it.
        Enabled = false;
        // A cell found at zero scale would otherwise have zero as its visible scale, and Show
        // would animate to nothing. A scale of 0.8 is kept.
        _visibleScale = Transform.LocalScale == Vector3.Zero ? Vector3.One : Transform.LocalScale;
    }

    public void SetScale(Vector3 scale)
    {
        StopTween();
        Transform.LocalScale = scale;
    }

    /// <summary>Sets the scale that <see cref="AnimationModule.Show"/> animates to. Nothing moves yet.</summary>
    public void SetVisibleScale(Vector3 scale) => _visibleScale = scale;

    public void ResetScaleToDefaults() => _visibleScale = Vector3.One;

    /// <summary>
    /// Goes to one whatever the visible scale is: after SetVisibleScale with 0.8, Show ends at 0.8
    /// and this at 1.
    /// </summary>
    public override void ShowInstant() => SetScale(Vector3.One);

    public override void HideInstant() => SetScale(Vector3.Zero);

    protected override Tween CreateTween(bool show, float duration) => Transform.ScaleTo(show ? _visibleScale : Vector3.Zero, duration);
}

/// <summary>
/// Keeps the base Initialize, so a reused cell returns to full opacity through Disable and
/// ShowInstant.
/// </summary>
public sealed class OpacityModule : AnimationModule
{
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    public void SetOpacity(float opacity)
    {
        StopTween();
        canvasGroup.Alpha = opacity;
    }

    public override void ShowInstant() => SetOpacity(1);

    public override void HideInstant() => SetOpacity(0);

    protected override Tween CreateTween(bool show, float duration) => canvasGroup.FadeTo(show ? 1 : 0, duration);
}
