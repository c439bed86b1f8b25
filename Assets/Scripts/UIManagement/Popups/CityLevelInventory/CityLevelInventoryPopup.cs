/*
 * Shows the current loot in an open trunk and follows the run while it is up. Refresh redraws the
 * panels and the trunk's load on each pickup and when the objectives are completed. A click on
 * close, a bust or a finish all end in Shut, which plays the trunk's animation, waits, cancels the
 * leave request and closes the popup.
 */
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using PanelType = Tarnwick.UIManagement.Popups.CityLevelInventory.CityLevelLootedItemsPanel.PanelType;

namespace Tarnwick.UIManagement.Popups.CityLevelInventory;

public readonly record struct CityLevelInventoryPopupContext(ICityLevelEntity CityLevelEntity) : IPopupContext;

/// <summary>The open trunk with the loot so far. It shows while the player asks to leave, and withdraws that request when it closes.</summary>
public sealed class CityLevelInventoryPopup : UIPopup
{
    private const float EndSeconds = 0.7f;

    private ICityLevelEntity _run = null!;
    /// <summary>
    /// Set by the first Shut and not cleared again, so this popup closes just once.
    /// </summary>
    private bool _shutting;

    [Authored(Required = true)] private CityLevelLootedItemsPanel equipmentPanel = null!;
    [Authored(Required = true)] private CityLevelLootedItemsPanel resourcePanel = null!;
    [Authored(Required = true)] private LoadablePreview trunkPreview = null!;
    [Authored(Required = true)] private Button closeButton = null!;
    [Authored] private float trunkCloseAnimDuration = 0.2f;

    /// <summary>Null until the model has loaded.</summary>
    private VehicleTrunk? Trunk => trunkPreview.Environment?.Target?.Get<VehicleTrunk>();

    public void Construct(CityLevelInventoryPopupContext context) => _run = context.CityLevelEntity;

    /// <summary>
    /// The run goes on after this, so the wait is shorter than at a run's end and the popup closes
    /// with its animation.
    /// </summary>
    [Callable]
    public override void OnClickClose() => Shut("Close", trunkCloseAnimDuration, animate: true);

    protected override void Open()
    {
        base.Open();
        // Subscribed before the asset is set, so that the load is drawn as soon as the model
        // appears; until then ShowLoad has no trunk to draw on.
        WhileOpen.Add(() => trunkPreview.OnShow += ShowLoad, () => trunkPreview.OnShow -= ShowLoad);
        WhileOpen.Add(() => _run.OnCollectedItem += Refresh, () => _run.OnCollectedItem -= Refresh);
        WhileOpen.Add(() => _run.OnObjectivesCompleted += Refresh, () => _run.OnObjectivesCompleted -= Refresh);
        WhileOpen.Add(() => _run.OnBusted += OnBusted, () => _run.OnBusted -= OnBusted);
        WhileOpen.Add(() => _run.OnFinished += OnFinished, () => _run.OnFinished -= OnFinished);
        if (_run.VehicleEntity?.TrunkTemplate is { IsSet: true } trunk) trunkPreview.Asset = trunk;
        Refresh();
        // A run that had already ended won't report its end again, so the popup has to shut itself
        // here.
        if (_run.Ended) Shut("Fail", EndSeconds, animate: false);
    }

    private void Refresh()
    {
        var loot = _run.CollectedItems;
        equipmentPanel.Show(loot);
        equipmentPanel.SetType(PanelType.Empty);
        resourcePanel.Show(loot);
        // Resources count as discarded until the run has succeeded, which is why completed
        // objectives also trigger a refresh.
        resourcePanel.SetType(resourcePanel.Items is [] ? PanelType.Empty : _run.Succeeded ? PanelType.Completed : PanelType.Discarded);
        ShowLoad();
    }

    /// <summary>
    /// The cast keeps the fraction: a weight of 15 with a capacity of 20 gives 0.75.
    /// </summary>
    private void ShowLoad() => Trunk?.ShowLoad(_run.CollectedItems.Length > 0, (float)_run.CollectedItemWeight / _run.Capacity);

    private void OnBusted(CityLevelBustReason reason) => Shut("Fail", EndSeconds, animate: false);

    private void OnFinished(CityLevelFinishReason reason) => Shut(reason is CityLevelFinishReason.Completed ? "Succeed" : "Fail", EndSeconds, animate: false);

    /// <summary>Only the first cause counts, because each cancelled leave of an ended run would open a result.</summary>
    private void Shut(string trigger, float delay, bool animate)
    {
        if (_shutting) return;
        _shutting = true;
        closeButton.Interactable = false;
        // Without a loaded model there is no animation, but the popup still closes after the
        // delay.
        Trunk?.Play(trigger);
        CloseWithDelay(delay, animate).Forget();
    }

    private async Task CloseWithDelay(float delay, bool animate)
    {
        await Tasks.Delay(delay, Lifetime, scaled: false);
        // The result opens while the trunk still counts as open, so that the game stays paused.
        _run.CancelLeave();
        Screen.Popups.Close(this, animate);
    }
}
