using System;
using System.Linq;
using System.Numerics;
using Corvane.UI3DPreview;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Pawns.Skin;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tutorial;

/// <summary>The character who speaks in a corner of the window, with a dialogue box. One speaker leaves before the next appears.</summary>
public sealed class TutorialCharacterPreview : UIManagerComponent, IPointerClick
{
    /// <summary>Taps that come so soon after a talk has begun were meant for what it covers.</summary>
    private const double Surprise = 0.5;

    private AssetManager _assetManager = null!;
    private PawnSkinFactory _skinFactory = null!;

    // The template that is loading or on stage. During a change it isn't that of the line.
    private AssetReference _speaker;
    private Tween? _leaving;
    private double _began;

    /// <summary>It fills the window.</summary>
    [Authored(Required = true)] private Image tapArea = null!;

    [Authored(Required = true)] private Preview preview = null!;
    [Authored(Required = true)] private TutorialDialoguePanel[] dialoguePanels = [];
    [Authored(Required = true)] private TutorialCharacterAppearSettings appearSettings = null!;
    [Authored(Required = true)] private UICharacterExpression uiCharacterExpression = null!;

    /// <summary>The left speaker's distance from the middle, and heading in degrees. The right speaker mirrors both.</summary>
    [Authored] private float offset = 330;

    [Authored] private float heading = 160;

    public override event Action? OnLoaded;

    public event Action? OnCharacterDialogueStart;

    /// <summary>Raised when another speaker takes over.</summary>
    public event Action? OnCharacterDialogueNext;

    /// <summary>Raised when the player taps to go on.</summary>
    public event Action? OnCharacterDialogueSkip;

    public event Action? OnCharacterDialogueEnd;

    /// <summary>What should show. Once there is none, presses go through to the game, though the speaker takes a moment to leave.</summary>
    private TutorialCharacterConfig? Line
    {
        get;
        set => tapArea.RayTarget = (field = value) is not null;
    }

    public void Construct(AssetManager assetManager, PawnSkinFactory skinFactory) => (_assetManager, _skinFactory) = (assetManager, skinFactory);

    public override void OnPreload()
    {
        Object.SetActive(false);
        OnLoaded.TryInvoke();
    }

    public TutorialDialoguePanel? GetPanel(PositionOnScreen position) => dialoguePanels.FirstOrDefault(panel => panel.PositionOnScreen == position);

    public void SetTutorialCharacter(TutorialStepRecord step)
    {
        var line = Line = step.TutorialCharacterConfig;
        if (_leaving.Running()) return;
        if (!_speaker.IsSet)
        {
            _began = Time.RealNow;
            Enter(line);
            OnCharacterDialogueStart.TryInvoke();
        }
        else if (_speaker == line.AssetReference) Speak(line);
        else Leave();
    }

    public void Release()
    {
        Line = null;
        if (!_speaker.IsSet || _leaving.Running()) return;
        OnCharacterDialogueEnd.TryInvoke();
        Leave();
    }

    /// <summary>The first tap shows the whole text, and the next one goes on.</summary>
    public void OnSkipClick()
    {
        if (Line is null || _leaving.Running() || Time.RealNow - _began < Surprise) return;
        if (GetPanel(Line.PositionOnScreen) is { Typing: true } panel) panel.FinishTyping();
        else if (Line.CanCompleteStepOnClick) OnCharacterDialogueSkip.TryInvoke();
    }

    bool IPointerClick.TakesInput => Line is not null;

    /// <summary>Who drags is still steering his hero, and hasn't read the line yet.</summary>
    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (!pointer.IsAway) OnSkipClick();
    }

    private void Enter(TutorialCharacterConfig line)
    {
        var speaker = _speaker = line.AssetReference;
        Object.SetActive(true);
        preview.Image.Enabled = false;
        Speak(line);
        _assetManager.Request<SceneObject>(speaker, template =>
        {
            // The template may arrive after its line is over.
            if (this.IsAlive() && _speaker == speaker && !_leaving.Running() && uiCharacterExpression.Skin is null) Appear(template, Line!);
        });
    }

    private void Appear(SceneObject template, TutorialCharacterConfig line)
    {
        var skin = uiCharacterExpression.Skin = _skinFactory.Create(template, _assetManager.Transform);
        skin.AnimatorHandler.SetUpdateMode(AnimatorUpdateMode.Unscaled);
        preview.SetSource(skin.Object, instantiate: false);
        preview.Show();
        var side = line.PositionOnScreen is PositionOnScreen.LeftBottom ? 1 : -1;
        skin.Transform.LocalEuler = Vector3.UnitY * heading * side;
        var picture = preview.RectTransform;
        picture.AnchoredPosition = picture.AnchoredPosition with { X = -offset * side };
        picture.LocalScale = Vector3.Zero;
        picture.ScaleTo(1, appearSettings.CharacterAppearDuration).Ease(appearSettings.AppearEase).Delay(appearSettings.CharacterAppearDelay)
            .Unscaled().For(preview);
        preview.Image.Enabled = true;
        Express(line);
    }

    private void Speak(TutorialCharacterConfig line)
    {
        foreach (var panel in dialoguePanels) panel.HideInstant();
        GetPanel(line.PositionOnScreen)?.Show(line, appearSettings);
        Express(line);
    }

    private void Express(TutorialCharacterConfig line)
    {
        if (line.PawnExpressionClip is { } clip && uiCharacterExpression.Skin is not null) uiCharacterExpression.Play(clip, uiCharacterExpression.Stop);
    }

    private void Leave()
    {
        foreach (var panel in dialoguePanels) panel.Hide(appearSettings);
        Tweens.Kill(preview);
        _leaving = preview.Transform.ScaleTo(0, appearSettings.CharacterDisappearDuration).Ease(appearSettings.DisappearEase).Unscaled().OnComplete(OnLeft);
    }

    private void OnLeft()
    {
        uiCharacterExpression.Stop();
        uiCharacterExpression.Skin = null;
        preview.SetSource(null);
        _assetManager.Release(_speaker);
        (_speaker, _leaving) = (default, null);
        if (Line is null)
        {
            Object.SetActive(false);
            return;
        }
        Enter(Line);
        OnCharacterDialogueNext.TryInvoke();
    }
}
