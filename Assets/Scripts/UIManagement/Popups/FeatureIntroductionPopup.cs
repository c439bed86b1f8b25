using System;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Features;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <param name="OriginalImage">The feature's own icon, which the opener hides and the popup shows again.</param>
/// <param name="OnClose">It runs once, however the popup ends.</param>
public readonly record struct FeatureIntroductionPopupContext(Image OriginalImage, FeatureIntroductionSettingsRecord IntroductionSettings, Action? OnClose)
    : IPopupContext;

/// <summary>Presents a new feature. When it closes, the icon flies to the button where the feature now lives.</summary>
public sealed class FeatureIntroductionPopup : UIPopup
{
    private const float BurstSeconds = 2;

    private FeatureIntroductionPopupContext _context;
    private PoolManager _poolManager = null!;
    private UIFlyFeatureIntroductionSequence _sequence = null!;
    private UIFly _uiFly = null!;
    private bool _finished;

    [Authored(Required = true)] private ParticleSystem landingBurst = null!;
    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label descriptionLabel = null!;

    public void Construct(FeatureIntroductionPopupContext context, PoolManager poolManager, UIFlyFeatureIntroductionSequence sequence, UIFly uiFly) =>
        (_context, _poolManager, _sequence, _uiFly) = (context, poolManager, sequence, uiFly);

    [Callable]
    public void CloseAction()
    {
        if (_finished) return;
        _finished = true;
        IconFly();
        _context.OnClose.TryInvoke();
        OnClickClose();
    }

    /// <summary>Closes a duplicate of an open introduction, without ending that one.</summary>
    internal void Withdraw()
    {
        _finished = true;
        Screen.Popups.Close(this, animate: false);
    }

    protected override void Open()
    {
        base.Open();
        var settings = _context.IntroductionSettings;
        (titleLabel.Text, descriptionLabel.Text) = (settings.Title, settings.Description);
        icon.SetSprite(settings.SpriteReference);
        settings.RectSettings?.Apply(icon.RectTransform);
    }

    /// <summary>A popup that ends without its button must not leave the icon hidden or the tutorials waiting.</summary>
    protected override void Destroying()
    {
        if (_finished || !_uiFly.IsAlive()) return;
        if (_context.OriginalImage.IsAlive()) _context.OriginalImage.Enabled = true;
        _context.OnClose.TryInvoke();
    }

    private void IconFly()
    {
        var settings = new UIFlySettings(flySequence: _sequence, autoConfirm: true) { OnComplete = OnFlyEnd };
        icon.Enabled = false;
        var flyer = new UIFlyerSpriteDto(_context.IntroductionSettings.SpriteReference);
        _uiFly.Run(new UIFlyRequest(icon.Transform, _context.OriginalImage.Transform, flyer, 1, settings));
    }

    private void OnFlyEnd()
    {
        var home = _context.OriginalImage;
        if (!home.IsAlive() || !Screen.IsAlive()) return;
        home.Enabled = true;
        var burst = _poolManager.Spawn(landingBurst);
        burst.Transform.SetParent(Screen.Transform, false);
        (burst.Transform.Position, burst.Transform.LocalScale) = (home.Transform.Position, Vector3.One);
        burst.Play();
        Tweens.Later(BurstSeconds, () => _poolManager.Return(landingBurst, burst)).Unscaled().For(burst);
    }
}
