/*
 * Plays a short text around a resting place, either as a jump or as a hit. The text, the size and
 * the place have to be set before `Show(Action)`, because the sequence is built there from the
 * title's words and the resting place. `Show(string)` does the first two itself for a label that
 * already stands where it belongs. When the sequence completes, the callback runs and the object
 * goes inactive; if the object is disabled earlier, the sequence is killed.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.InfoPopups;

/// <summary>A few words that rise at a place, stay for a moment and fade away.</summary>
public sealed class InfoPopup : CanvasComponent
{
    /// <summary>The authored time is enough to read two words. Each further one adds so many seconds.</summary>
    private const float SecondsPerWord = 0.3f;

    private Sequence? _animation;
    /// <summary>
    /// Null until it is first asked for or the label is moved. It is kept apart from the transform
    /// because the animations shift that, and a later showing would otherwise start from where the
    /// last one ended.
    /// </summary>
    private Vector3? _rest;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored] private Vector2 padding = new(60, 40);
    [Authored] private Ease showPositionEase = Ease.OutCubic;
    [Authored] private Ease hidePositionEase = Ease.InCubic;
    [Authored] private float showHeight = 2;
    [Authored] private float hideHeight = 2;
    [Authored] private float showDuration = 0.5f;
    [Authored] private float visibilityDuration = 2;
    [Authored] private float hideDuration = 0.5f;
    [Authored] private InfoPopupAnimation animationType;
    [Authored] private float showScaleDuration;
    [Authored] private float hideScaleDuration;
    [Authored] private float minCurveHeightOffset = 0.3f;
    [Authored] private float maxCurveHeightOffset = 0.4f;
    [Authored] private float curveWidthOffset = 0.4f;

    /// <summary>Where it stays between coming and going.</summary>
    public Vector3 DefaultLocalPosition => _rest ??= Transform.LocalPosition;

    public void SetTitle(string text) => title.Text = text;

    /// <summary>
    /// It measures the title, so it belongs after `SetTitle`.
    /// </summary>
    public void UpdateSize() => RectTransform.SizeDelta = new Vector2(title.PreferredWidth, title.PreferredHeight) + padding;

    public InfoPopup Move(Vector3 position)
    {
        Transform.Position = position;
        return MoveLocal(Transform.LocalPosition);
    }

    /// <summary>
    /// Sets the resting place too. A sequence that already runs keeps the place it was built with.
    /// </summary>
    public InfoPopup MoveLocal(Vector3 position)
    {
        _rest = Transform.LocalPosition = position;
        return this;
    }

    /// <summary>Sets the text, fits the background to it and shows it. On a screen, it takes the place of a text that a neighbour still shows.</summary>
    [Callable]
    public void Show(string text)
    {
        // This can switch off the label itself as well; the `Show()` at the end switches it on
        // again.
        Object.GetInParents<UIScreen>()?.Object.GetAllInChildren<InfoPopup>().ForEach(shown => shown.Object.SetActive(false));
        SetTitle(text);
        UpdateSize();
        Show();
    }

    public void Show(Action? onComplete = null)
    {
        // Two sequences at once would pull at the same position and alpha.
        _animation?.Kill();
        _animation = (animationType == InfoPopupAnimation.Hit ? HitAnimation(DefaultLocalPosition) : JumpAnimation(DefaultLocalPosition))
            .For(this).Unscaled()
            .OnComplete(() =>
            {
                // The callback comes before the deactivation, so a label may already be back with
                // its owner when it goes inactive.
                onComplete.TryInvoke();
                Object.SetActive(false);
            });
        Object.SetActive(true);
    }

    protected override void Disabling()
    {
        if (!_animation.Running()) return;
        _animation.Kill();
        canvasGroup.Alpha = 0;
    }

    /// <summary>
    /// Words are counted without tags, split at white space. Two or fewer add nothing; five add 3 *
    /// 0.3 = 0.9 seconds, so a wait of 2 becomes 2.9. Two spaces in a row count as one more word,
    /// since `Split` keeps empty entries.
    /// </summary>
    private Sequence JumpAnimation(Vector3 rest) => new Sequence()
        .Append(Transform.MoveLocalTo(rest, showDuration).From(rest - Vector3.UnitY * showHeight).Ease(showPositionEase))
        .Join(canvasGroup.FadeTo(1, showDuration).From(0))
        .Wait(visibilityDuration + SecondsPerWord * Math.Max(0, title.PlainText.Trim().Split().Length - 2))
        .Append(Transform.MoveLocalTo(rest + Vector3.UnitY * hideHeight, hideDuration).Ease(hidePositionEase))
        .Join(canvasGroup.FadeTo(0, hideDuration));

    private Sequence HitAnimation(Vector3 rest)
    {
        const float worldScale = 0.01f;
        var drift = new Vector3(Rng.Range(-curveWidthOffset, curveWidthOffset), Rng.Range(minCurveHeightOffset, maxCurveHeightOffset), 0);
        // Nothing fades in here, and an earlier showing leaves the alpha at 0.
        canvasGroup.Alpha = 1;
        return new Sequence()
            .Append(Transform.MoveLocalTo(rest + drift, hideDuration).From(rest).Ease(hidePositionEase))
            .Join(canvasGroup.Transform.ScaleTo(worldScale, showScaleDuration).From(Vector3.Zero).Ease(Ease.OutBack))
            .Wait(visibilityDuration)
            .Append(canvasGroup.FadeTo(0, showScaleDuration))
            .Join(canvasGroup.Transform.ScaleTo(0, hideScaleDuration));
    }
}
