using System;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Businesses.Safe;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses.UI;

/// <summary>The button that empties a safe, and the bar below it. The panels in the street and in the drone's view both show one.</summary>
public sealed class BusinessSafeTill : Component
{
    private const float PROGRESS_BAR_FILL_TIME = 1;

    /// <summary>With less than this part of what the safe can hold, the keys that go on open the business instead.</summary>
    private const float WorthTaking = 0.1f;

    private BusinessEntity _entity = null!;
    private BusinessService _service = null!;
    private UIFly _fly = null!;
    private ISatellite _satellite = null!;
    private Supervisor _supervisor = null!;
    private Tween? _sweep;
    private bool _highlighted;

    [Authored(Required = true)] private DynamicButton claimButton = null!;
    [Authored(Required = true)] private ServerButton claimCall = null!;
    [Authored(Required = true)] private Label buttonAmount = null!;
    [Authored(Required = true)] private LoadableImage moneyIcon = null!;
    [Authored(Required = true)] private SceneObject noConnectionIcon = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;

    public string AmountText => _satellite.Available ? (Safe.Yield is [var held, ..] ? held.Amount : 0).ToSuffixed() : "No Wifi";

    private BusinessSafe Safe => _entity.Safe;

    public void Construct(BusinessEntity entity, BusinessService service, UIFly fly, ISatellite satellite, Supervisor supervisor) =>
        (_entity, _service, _fly, _satellite, _supervisor) = (entity, service, fly, satellite, supervisor);

    /// <summary>Returns false when the game is offline or the safe is empty. The money flies from <paramref name="source"/>.</summary>
    public bool TryClaim(Transform source, Action? onClaimed)
    {
        // The last tick may be almost a second old, and the server pays for the time up to now.
        if (_satellite.Available) Safe.RefreshYield(_satellite.Time);
        Refresh();
        if (!_satellite.Available || Safe.Yield is not [{ Amount: > 0 }, ..]) return false;
        claimCall.Run(session => _fly.Run(new UIFlyItemDto(Safe.Yield[0], source)).ConfirmAfter(_service.ClaimAsync(_entity, session)), onClaimed);
        return true;
    }

    public void Refresh()
    {
        if (!Object.ActiveInHierarchy) return;
        var online = _satellite.Available;
        var full = online && Safe.Full;
        SetFilling(online && !full);
        buttonAmount.Text = AmountText;
        moneyIcon.Object.SetActive(online);
        noConnectionIcon.SetActive(!online);
        claimButton.SetType(online ? ButtonType.Positive : ButtonType.Disabled);
        claimButton.Key = Safe.FilledCapacity < WorthTaking ? ButtonKey.None : ButtonKey.Continue;
        if (_highlighted != full) claimButton.SetAnimationType(full ? ButtonAnimationType.Highlight : ButtonAnimationType.Disabled);
        _highlighted = full;
        progressBar.SetColorPreset(online && !full ? ProgressBarColorPreset.Yellow : ProgressBarColorPreset.Red);
        progressBar.Title?.Text = full ? "FULL" : online ? _supervisor.GetRemainingDuration(Safe.Timer).ToTimer(offset: 0) : "";
    }

    protected override void Starting()
    {
        if (Safe.Yield is [{ Item: { } item }, ..]) moneyIcon.SetSprite(item.Sprite);
        Refresh();
    }

    protected override void Disabling()
    {
        _sweep?.Kill();
        _sweep = null;
    }

    /// <summary>The bar sweeps once a second while money comes in, and stands full otherwise.</summary>
    private void SetFilling(bool filling)
    {
        if (filling == _sweep.Running() && _sweep is not null) return;
        _sweep?.Kill();
        if (filling)
        {
            _sweep = Tweens.Run(0, 1, PROGRESS_BAR_FILL_TIME, progressBar.SetProgressInstant).Ease(Ease.Linear).Loop().Unscaled().For(this);
            progressBar.TitleAnimator?.Enable();
            progressBar.ArrowAnimator?.Enable();
            return;
        }
        progressBar.SetProgressInstant(1);
        progressBar.TitleAnimator?.Disable();
        progressBar.ArrowAnimator?.Disable();
    }
}
