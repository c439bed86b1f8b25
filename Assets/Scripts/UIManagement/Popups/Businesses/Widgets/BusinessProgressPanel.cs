using System;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Fly;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The bar towards a business's next level. It turns into the upgrade button when it is full.</summary>
public sealed class BusinessProgressPanel : CanvasComponent
{
    private UIFly _fly = null!;
    private UIFlyBusinessParticleSequence _sparkFlight = null!;
    private AssetManager _assetManager = null!;
    private BusinessEntity _business = null!;
    private Tween? _focus;

    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private Button upgradeButton = null!;
    [Authored(Required = true)] private UIFlyerParticle uiFlyerParticlePrefab = null!;

    /// <summary>It plays where a spark lands.</summary>
    [Authored(Required = true)] private ParticleSystem flyEndParticle = null!;

    [Authored(Required = true)] private ParticleSystem focusFX = null!;

    public void Construct(UIFly fly, UIFlyBusinessParticleSequence sparkFlight, AssetManager assetManager) =>
        (_fly, _sparkFlight, _assetManager) = (fly, sparkFlight, assetManager);

    public void Show(BusinessEntity business)
    {
        _business = business;
        upgradeButton.HideInstant();
        progressBar.SetProgressInstant(business.UpgradeProgress);
        Refresh();
    }

    /// <summary>Sends a spark from an upgraded component to the bar, which moves when the spark lands.</summary>
    public void LaunchUpgradeParticle(Transform from) => _fly.Run(new UIFlyRequest(
        from, progressBar.TrailPivot!, new UIFlyerParticleDto(uiFlyerParticlePrefab), 1,
        new UIFlySettings(new UIFlyEvents(OnComplete: OnSparkLanded), _sparkFlight, autoConfirm: true)));

    /// <summary>Draws the player's eye here, when a component can only grow after the business has.</summary>
    public void PlayFocusFX()
    {
        focusFX.Play();
        upgradeButton.Pop();
        _focus?.Kill();
        _focus = _assetManager.Curves.UIButtons.Pop.DOCurve(scale => progressBar.Transform.LocalScale = new Vector3(scale), initialUpdate: true);
        _focus?.For(this).Unscaled();
    }

    private void OnSparkLanded()
    {
        if (!this.IsAlive()) return;
        flyEndParticle.Transform.Position = progressBar.TrailPivot!.Position;
        flyEndParticle.Play();
        progressBar.SetProgress(_business.UpgradeProgress);
        Refresh();
    }

    private void Refresh()
    {
        progressBar.Title?.Text = _business.MaxLevelReached ? "max" : FormattableString.Invariant($"{_business.UpgradeProgress * 100:F1}%");
        if (_business is not { UpgradeAvailable: true, MaxLevelReached: false }) return;
        progressBar.Hide();
        upgradeButton.Show();
    }
}
