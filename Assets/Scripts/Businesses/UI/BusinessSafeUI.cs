/*
 * Shows a safe's amount to a player outside the interaction zone and the claim button to one
 * inside it. Zone, safe, connection and culling events, plus a tick each second, all lead to
 * Refresh, which sets the edge indicator first and the rest only while the canvas is drawn. The
 * till does the claiming and words the amount for both labels. Construct must run before the
 * component is enabled, because Enabling reads the fields it sets.
 */
using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Businesses.Safe;
using Tarnwick.Interactions;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;

namespace Tarnwick.Businesses.UI;

/// <summary>The panel over a safe. It counts up what the business earns, and lets the player collect it.</summary>
public sealed class BusinessSafeUI : WorldUI
{
    private BusinessEntity _entity = null!;
    private Interaction _interaction = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private ScreenSpaceIndicatorFactory _edgeIndicators = null!;
    private Subscriptions? _subscriptions;
    private ScreenSpaceIndicator? _edgeIndicator;

    /// <summary>It shows the amount while the player is outside the zone.</summary>
    [Authored(Required = true)] private PopInOut indicator = null!;

    [Authored(Required = true)] private Label indicatorAmount = null!;

    /// <summary>It holds the button and the bar, and shows while the player is inside the zone.</summary>
    [Authored(Required = true)] private PopInOut claimPanel = null!;

    [Authored(Required = true)] private BusinessSafeTill till = null!;
    [Authored(Required = true)] private SceneObject maxLabel = null!;

    public event Action? OnCollect;
    public event Action? OnCollectEmpty;

    protected override bool ShouldCullCanvas => base.ShouldCullCanvas || !SafeComponent.Attached;

    private BusinessSafe Safe => _entity.Safe;

    /// <summary>
    /// The parent is looked up on first use and then kept. A panel placed outside a business
    /// component throws here, as soon as culling, a refresh or a click asks for it.
    /// </summary>
    private BusinessComponent SafeComponent => field ??= Object.GetInParents<BusinessComponent>() ?? throw new ContentException($"{Name} is in no component");

    public void Construct(BusinessEntity entity, Interaction interaction, ISatellite satellite, ITicker ticker, ScreenSpaceIndicatorFactory edgeIndicators) =>
        (_entity, _interaction, _satellite, _ticker, _edgeIndicators) = (entity, interaction, satellite, ticker, edgeIndicators);

    [Callable]
    public void OnClickClaim()
    {
        // The till gets the handlers that OnCollect has at the click; one added while the claim
        // runs is not called for it. Offline or with an empty safe the till refuses, and
        // OnCollectEmpty is raised instead.
        if (!till.TryClaim(SafeComponent.Transform, OnCollect)) OnCollectEmpty.TryInvoke();
    }

    protected override void Enabling()
    {
        // One list serves every enabling. Disabling clears it, so the handlers below are not added
        // twice.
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
        // Refresh skips most of its work on a culled canvas, so culling has to be settled first.
        UpdateCanvasCulling();
        Refresh();
    }

    protected override void Disabling()
    {
        base.Disabling();
        _subscriptions?.Clear();
        ShowEdgeIndicator(false);
    }

    private void Refresh()
    {
        // This stands before the culling check, so the indicator still comes and goes while the
        // panel is not drawn.
        ShowEdgeIndicator(Safe.Full && SafeComponent.Attached);
        if (CanvasCulled) return;

        indicator.SetVisible(!_interaction.Occupied);
        claimPanel.SetVisible(_interaction.Occupied);
        till.Refresh();
        var online = _satellite.Available;
        indicatorAmount.Text = online && Safe.Yield is [{ Item: { } item }, ..] ? $"{item.Sprite.Name.ToSpriteTag()} {till.AmountText}" : till.AmountText;
        maxLabel.SetActive(online && Safe.Full);
    }

    private void ShowEdgeIndicator(bool shown)
    {
        if (shown)
        {
            // Refresh comes here each second while the safe is full, so an indicator that exists
            // is kept. Entity is read without a null check, which relies on the caller asking for
            // Attached first.
            _edgeIndicator ??= _edgeIndicators.Create(new ScreenSpaceIndicatorSettings(Transform, SafeComponent.Entity!.Sprite, InsideBoundsBehaviour.Hide,
                "max", TopPadding: 120, RightPadding: 50, BottomPadding: 120, LeftPadding: 50, GivesWay: true, Goal: _interaction.Transform));
            return;
        }
        if (_edgeIndicator.IsAlive()) _edgeIndicators.Return(_edgeIndicator);
        _edgeIndicator = null;
    }
}
