using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// Fades a group in and out and switches its object, or another, on and off with it. It runs in real time, also while
/// the game is paused; a new fade replaces one that runs, whose callback is dropped.
/// </summary>
public sealed class GroupFade(CanvasGroup group, SceneObject? switched = null)
{
    private readonly SceneObject _switched = switched ?? group.Object;
    private Tween? _tween;

    public bool Running => _tween.Running();

    public void Show(float seconds, Ease ease, Action? onShown = null)
    {
        Start(1, seconds, ease, onShown);
        _switched.SetActive(true);
    }

    public void Hide(float seconds, Ease ease, Action? onHidden = null) => Start(0, seconds, ease, () =>
    {
        _switched.SetActive(false);
        onHidden.TryInvoke();
    });

    /// <summary>From nothing, wherever the last fade stands.</summary>
    public void ShowAnew(float seconds, Ease ease, Action? onShown = null)
    {
        group.Alpha = 0;
        Show(seconds, ease, onShown);
    }

    /// <summary>From full, wherever the last fade stands.</summary>
    public void HideAnew(float seconds, Ease ease, Action? onHidden = null)
    {
        group.Alpha = 1;
        Hide(seconds, ease, onHidden);
    }

    public void Set(bool visible)
    {
        _tween?.Kill();
        group.Alpha = visible ? 1 : 0;
        _switched.SetActive(visible);
    }

    /// <summary>For an object that is switched off halfway: it is ready for the next time.</summary>
    public void Settle(bool visible)
    {
        if (!Running) return;
        _tween!.Kill();
        group.Alpha = visible ? 1 : 0;
    }

    private void Start(float alpha, float seconds, Ease ease, Action? onEnd)
    {
        _tween?.Kill();
        _tween = group.FadeTo(alpha, seconds).Ease(ease).Unscaled().OnComplete(() => onEnd.TryInvoke());
    }
}
