/*
 * Offers the free booster and leads to the booster button in either case. Activating invokes that
 * button's click and closes; dismissing closes too, but sends a particle to the button, where
 * BurstAt plays an effect on arrival. Both take the button from the BoosterHandler of a
 * GameplayScreen, so the popup must lie over one. Open also starts the character preview, which
 * Closed ends.
 */
using System.Globalization;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Introduces the tool booster. It can start it at once; if it is dismissed, a spark flies to the button where the booster waits.</summary>
public sealed class FreeBoosterPopup : UIPopup
{
    private const string WrongScreen = "GameplayScreen is not active";
    private const float BurstSeconds = 2;

    [Authored(Required = true)] private CharacterPreviewPanel characterPreview = null!;

    /// <summary>In its text, {0} is the factor of the boosted damage and {1} the duration in minutes.</summary>
    [Authored(Required = true)] private Label promise = null!;

    [Authored(Required = true)] private UIFlyerParticle uiFlyerParticlePrefab = null!;
    [Authored(Required = true)] private ParticleSystem flyEndParticlePrefab = null!;

    private ILogger _logger = null!;
    private UIFactory _uiFactory = null!;
    private UIFly _uiFly = null!;
    private UIFlyParticleSequence _flySequence = null!;

    public void Construct(ILogger logger, UIFactory uiFactory, UIFly uiFly, UIFlyParticleSequence flySequence) =>
        (_logger, _uiFactory, _uiFly, _flySequence) = (logger, uiFactory, uiFly, flySequence);

    [Callable]
    public void OnClickCloseButton()
    {
        // Presses outside the Opened state are ignored, so a popup that is no longer open sends no
        // spark.
        if (State is not UIPopupState.Opened) return;
        // On another screen just the spark is left out, and the popup still closes.
        if (Screen is GameplayScreen gameplay) FlyTo(gameplay.BoosterHandler.Transform);
        else _logger.Warning(WrongScreen);
        OnClickClose();
    }

    [Callable]
    public void OnClickActivateButton()
    {
        // Without the gameplay screen there is nothing to start, so the popup stays open, unlike
        // on dismissal.
        if (Screen is not GameplayScreen gameplay)
        {
            _logger.Error(WrongScreen);
            return;
        }
        // The booster starts through the button's own click, so the handlers are the same as for a
        // press on it.
        gameplay.BoosterHandler.BoosterButton.OnClick.Invoke();
        OnClickClose();
        Audio(Sounds.InputFeedback.Success);
    }

    protected override void Open()
    {
        base.Open();
        characterPreview.OnOpen();
        // The multiplier is what comes on top of the normal damage: 0.5 gives a factor of 1.5.
        var factor = 1 + PlexoraConfig.remoteConfig.toolBooster.damageMultiplier;
        // The label's own text serves as the format. A duration of 600 seconds reads as 10.
        promise.Text = string.Format(CultureInfo.InvariantCulture, promise.Text, factor, PlayerBooster.FREE_BOOSTER_DURATION / 60);
    }

    protected override void Closed()
    {
        base.Closed();
        characterPreview.OnClosed();
    }

    private void FlyTo(Transform button)
    {
        var settings = new UIFlySettings(flySequence: _flySequence, autoConfirm: true) { OnComplete = () => BurstAt(button) };
        _uiFly.Run(new UIFlyRequest(Transform, button, new UIFlyerParticleDto(uiFlyerParticlePrefab), 1, settings));
    }

    /// <summary>The popup is gone by now, so the burst belongs to the button.</summary>
    private void BurstAt(Transform button)
    {
        var burst = _uiFactory.Spawn(flyEndParticlePrefab, button);
        burst.Play();
        // The burst must go back under the same prefab that it was spawned from.
        Tweens.Later(BurstSeconds, () => _uiFactory.Return(flyEndParticlePrefab, burst)).Unscaled().For(burst);
    }
}
