using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Businesses.Safe;
using Tarnwick.Core;
using Tarnwick.Interactions;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.World;

namespace Tarnwick.Businesses.UI;

/// <summary>The panel over a safe. It counts up what the business earns, and lets the player collect it.</summary>
public sealed class BusinessSafeUI : WorldUI
{
    public const float PROGRESS_BAR_FILL_TIME = 1;

    private BusinessEntity _entity = null!;
    private BusinessService _service = null!;
    private Interaction _interaction = null!;
    private UIFly _fly = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private Supervisor _supervisor = null!;
    private ScreenSpaceIndicatorFactory _edgeIndicators = null!;
    private Subscriptions? _subscriptions;
    private ScreenSpaceIndicator? _edgeIndicator;
    private Tween? _sweep;

    /// <summary>It shows the amount while the player is outside the zone.</summary>
    [Authored(Required = true)] private PopInOut indicator = null!;

    [Authored(Required = true)] private Label indicatorAmount = null!;

    /// <summary>It holds the button and the bar, and shows while the player is inside the zone.</summary>
    [Authored(Required = true)] private PopInOut claimPanel = null!;

    [Authored(Required = true)] private DynamicButton claimButton = null!;
    [Authored(Required = true)] private ServerButton claimCall = null!;
    [Authored(Required = true)] private Label buttonAmount = null!;
    [Authored(Required = true)] private LoadableImage moneyIcon = null!;
    [Authored(Required = true)] private SceneObject noConnectionIcon = null!;
    [Authored(Required = true)] private SceneObject maxLabel = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;

    public event Action? OnCollect;
    public event Action? OnCollectEmpty;

    protected override bool ShouldCullCanvas => base.ShouldCullCanvas || !SafeComponent.Attached;

    private BusinessSafe Safe => _entity.Safe;

    private BusinessComponent SafeComponent => field ??= Object.GetInParents<BusinessComponent>() ?? throw new ContentException($"{Name} is in no component");

    public void Construct(
        BusinessEntity entity, BusinessService service, Interaction interaction, UIFly fly, ISatellite satellite, ITicker ticker, Supervisor supervisor,
        ScreenSpaceIndicatorFactory edgeIndicators)
    {
        (_entity, _service, _interaction, _fly) = (entity, service, interaction, fly);
        (_satellite, _ticker, _supervisor, _edgeIndicators) = (satellite, ticker, supervisor, edgeIndicators);
    }

    [Callable]
    public void OnClickClaim()
    {
        // The last tick may be almost a second old, and the server pays for the time up to now.
        if (_satellite.Available) Safe.RefreshYield(_satellite.Time);
        Refresh();
        if (_satellite.Available && Safe.Yield is [{ Amount: > 0 }, ..]) claimCall.Run(ClaimAsync, OnCollect);
        else OnCollectEmpty.TryInvoke();
    }

    protected override void Enabling()
    {
        _subscriptions ??= new Subscriptions(this);
        _subscriptions.Add(_interaction.OnInteractionEnter, Refresh);
        _subscriptions.Add(_interaction.OnInteractionExit, Refresh);
        _subscriptions.Add(() => Safe.OnFull += Refresh, () => Safe.OnFull -= Refresh);
        _subscriptions.Add(() => Safe.OnClaimed += Refresh, () => Safe.OnClaimed -= Refresh);
        _subscriptions.Add(() => OnCanvasCulledChanged += Refresh, () => OnCanvasCulledChanged -= Refresh);
        _subscriptions.AddConnection(_satellite, Refresh);
        _subscriptions.AddEverySecond(_ticker, Refresh);
    }

    protected override void Starting()
    {
        base.Starting();
        if (Safe.Yield is [{ Item: { } item }, ..]) moneyIcon.SetSprite(item.Sprite);
        UpdateCanvasCulling();
        Refresh();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _subscriptions?.Clear();
        _sweep?.Kill();
        ShowEdgeIndicator(false);
    }

    private async Task ClaimAsync(CancellationToken session)
    {
        var flight = _fly.Run(new UIFlyItemDto(Safe.Yield[0], SafeComponent.Transform));
        try
        {
            await _service.ClaimAsync(_entity, session);
        }
        catch
        {
            flight.Discard();
            throw;
        }
        flight.Confirm();
    }

    private void Refresh()
    {
        ShowEdgeIndicator(Safe.Full && SafeComponent.Attached);
        var online = _satellite.Available;
        SetFilling(online && !Safe.Full && !CanvasCulled && _interaction.Occupied);
        if (CanvasCulled) return;

        indicator.SetVisible(!_interaction.Occupied);
        claimPanel.SetVisible(_interaction.Occupied);
        var full = online && Safe.Full;
        var held = Safe.Yield is [var first, ..] ? first : null;
        buttonAmount.Text = online ? (held?.Amount ?? 0).ToSuffixed() : "No Wifi";
        indicatorAmount.Text = online && held?.Item is { } item ? $"{item.Sprite.Name.ToSpriteTag()} {buttonAmount.Text}" : buttonAmount.Text;
        moneyIcon.Object.SetActive(online);
        noConnectionIcon.SetActive(!online);
        claimButton.SetType(online ? ButtonType.Positive : ButtonType.Disabled);
        if (maxLabel.ActiveSelf != full) claimButton.SetAnimationType(full ? ButtonAnimationType.Highlight : ButtonAnimationType.Disabled);
        maxLabel.SetActive(full);
        progressBar.SetColorPreset(online && !full ? ProgressBarColorPreset.Yellow : ProgressBarColorPreset.Red);
        progressBar.Title?.Text = full ? "FULL" : online ? _supervisor.GetRemainingDuration(Safe.Timer).ToTimer() : "";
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

    private void ShowEdgeIndicator(bool shown)
    {
        if (shown)
        {
            _edgeIndicator ??= _edgeIndicators.Create(new ScreenSpaceIndicatorSettings(Transform, SafeComponent.Entity!.Sprite, InsideBoundsBehaviour.Hide,
                "max", TopPadding: 390, RightPadding: 24, BottomPadding: 226, LeftPadding: 24));
            return;
        }
        if (_edgeIndicator.IsAlive()) _edgeIndicators.Return(_edgeIndicator);
        _edgeIndicator = null;
    }
}
