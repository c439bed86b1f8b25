/*
 * Animates a bubble in and out with one sequence at a time. Construct must run before the first
 * enabling, which needs both managers; then come SetSettings, SetPosition and Show. Show activates
 * the object and lets Hide follow after the wait, and Hide ends in HideInstant. Deactivation by
 * any route leads to Disabling, which unsubscribes, kills the animation, restores the scale and
 * runs the closing callback.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.ExpressionPopups;

/// <summary>
/// A speech bubble in the world. It hides after its time, with its speaker, when a level starts loading, or when a popup opens, which may
/// move the camera right up to it.
/// </summary>
public sealed class ExpressionPopup : CanvasComponent
{
    private LevelManager _levelManager = null!;
    private ScreenManager _screenManager = null!;
    private PopupsManager? _popups;
    private Sequence? _animation;
    private Action? _onClosed;
    /// <summary>
    /// A local position, so that the bubble keeps its place relative to a speaker who moves.
    /// </summary>
    private Vector3 _rest;
    /// <summary>
    /// Read once and then kept, because the animations scale the bubble down to zero and a later
    /// reading could catch a shrunken value.
    /// </summary>
    private Vector3? _restScale;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private Label insideTitle = null!;
    [Authored(Required = true)] private Label outsideTitle = null!;
    [Authored] private Ease showPositionEase = Ease.OutCubic;
    [Authored] private Ease hidePositionEase = Ease.InCubic;
    [Authored] private float showHeight = 0.2f;
    [Authored] private float hideHeight = 0.2f;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    public ExpressionPopupSettings Settings { get; private set; } = null!;

    public void Construct(LevelManager levelManager, ScreenManager screenManager) => (_levelManager, _screenManager) = (levelManager, screenManager);

    public ExpressionPopup SetSettings(ExpressionPopupSettings settings)
    {
        Settings = settings;
        // Without an icon the name in this tag is empty, but the first case below then uses the
        // text alone.
        var icon = $"<sprite=\"Item\" name={settings.Icon?.Name}>";
        (insideTitle.Text, outsideTitle.Text) = settings switch
        {
            { Icon: null } => (settings.Text, ""),
            { ShowIconInside: true } => ($"<size=200%>{icon}</size>", settings.Text),
            _ => ($"<size=200%><voffset=0.15em>{icon}</voffset></size><br>{settings.Text}", ""),
        };
        return this;
    }

    public ExpressionPopup SetPosition(Transform? parent, float offsetY)
    {
        _restScale ??= Transform.LocalScale;
        // Without a parent the bubble stays where it is, and the rest position keeps its earlier
        // value.
        if (parent is null) return this;
        Transform.SetParent(parent, keepWorld: false);
        Transform.Position = parent.Position + Vector3.UnitY * offsetY;
        _rest = Transform.LocalPosition;
        return this;
    }

    /// <param name="onComplete">It runs once when the bubble is gone, also when it was cut short.</param>
    public void Show(Action? onComplete = null)
    {
        // Kept for Disabling to run, so that a finished, hidden or cut short bubble reports from
        // the same place.
        _onClosed = onComplete;
        Object.SetActive(true);
        // With a height of 0.2 the bubble starts 0.2 below its rest position and rises to it while
        // it fades in and grows.
        Restart()
            .Append(Transform.MoveLocalTo(_rest, showDuration).From(_rest - Vector3.UnitY * showHeight).Ease(showPositionEase))
            .Join(canvasGroup.FadeTo(1, showDuration).From(0))
            .Join(Transform.ScaleTo(_restScale ??= Transform.LocalScale, showDuration).From(Vector3.Zero).Ease(showPositionEase))
            .Wait(Settings.HideAfter)
            .OnComplete(Hide);
    }

    /// <summary>
    /// Killing the old sequence also drops the Hide it had pending. These tweens name no start
    /// values, so a bubble hidden halfway through its entrance leaves from where it is.
    /// </summary>
    public void Hide() => Restart()
        .Append(Transform.MoveLocalTo(_rest - Vector3.UnitY * hideHeight, hideDuration).Ease(hidePositionEase))
        .Join(canvasGroup.FadeTo(0, hideDuration))
        .Join(Transform.ScaleTo(0, hideDuration).Ease(hidePositionEase))
        .OnComplete(HideInstant);

    public void HideInstant() => Object.SetActive(false);

    protected override void Enabling()
    {
        _levelManager.OnLoad += OnLevelLoad;
        // The popups are remembered, because another screen may be active by the time Disabling
        // has to unsubscribe from the same object.
        _popups = _screenManager.Active?.Popups;
        _popups?.OnOpen += OnPopupOpen;
    }

    protected override void Disabling()
    {
        _levelManager.OnLoad -= OnLevelLoad;
        _popups?.OnOpen -= OnPopupOpen;
        _animation?.Kill();
        // Hide leaves the scale at zero, so it is restored for the next use.
        Transform.LocalScale = _restScale ?? Transform.LocalScale;
        // This comes last, because the callback may hand the bubble back to its pool and
        // everything must be cleaned up by then.
        ActionExt.TryInvokeOnce(ref _onClosed);
    }

    private void OnLevelLoad(LoadLevelEventArgs _) => HideInstant();

    private void OnPopupOpen(UIPopup popup)
    {
        // Popups that do not cull the world UI leave the bubble alone.
        if (popup.CullWorldUI) Hide();
    }

    private Sequence Restart()
    {
        _animation?.Kill();
        return _animation = new Sequence().For(this).Unscaled();
    }
}
