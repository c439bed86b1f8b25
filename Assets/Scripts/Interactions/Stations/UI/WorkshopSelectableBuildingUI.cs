/*
 * Keeps the drone's workshop panel in step with the workshop. Events for started, completed and
 * claimed jobs lead to Refresh, which hands finished jobs to the claim buttons, while an upgrade
 * redraws the labels too. Inventory changes touch only the upgrade mark on the title.
 */
using System.Linq;
using Engine;
using Tarnwick.Drone.UI;
using Tarnwick.Economy;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Workshops;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>The drone's panel over the workshop. It has a button for each finished job.</summary>
public sealed class WorkshopSelectableBuildingUI : DroneSelectableBuildingUI
{
    private WorkshopService _workshops = null!;
    private Inventory _inventory = null!;

    [Authored(Required = true)] private DroneTitleSetter titleSetter = null!;
    [Authored(Required = true)] private BuildingTitlePanel buildingTitle = null!;

    /// <summary>Jobs beyond their number wait for a free button.</summary>
    [Authored] private WorkshopClaimButton[] claimButtons = [];

    private WorkshopEntity Entity => _workshops.Get();

    public void Construct(WorkshopService workshops, Inventory inventory) => (_workshops, _inventory) = (workshops, inventory);

    public override bool SelectionAllowed() => Entity.Unlocked;

    public override void ShowLabels()
    {
        base.ShowLabels();
        titleSetter.SetTitle("Workshop");
        titleSetter.SetLevel($"{Entity.Level}");
        buildingTitle.Enable(Entity.Unlocked);
        Refresh();
    }

    protected override void Starting()
    {
        base.Starting();
        // The entity is held in a local, so that each handler is removed from the same object it
        // was added to, whatever Entity returns by then.
        var (subscriptions, workshop) = (new Subscriptions(this), Entity);
        subscriptions.Add(() => workshop.OnStarted += OnJobChanged, () => workshop.OnStarted -= OnJobChanged);
        subscriptions.Add(() => workshop.OnCompleted += OnJobChanged, () => workshop.OnCompleted -= OnJobChanged);
        subscriptions.Add(() => workshop.OnClaimed += Refresh, () => workshop.OnClaimed -= Refresh);
        subscriptions.Add(() => workshop.OnUpgraded += ShowLabels, () => workshop.OnUpgraded -= ShowLabels);
        subscriptions.AddInventory(_inventory, FollowMoney);
    }

    private void FollowMoney()
    {
        // Skipped while the canvas is culled; Refresh sets the same mark without this condition.
        if (!CanvasCulled) buildingTitle.SetUpgradable(_workshops.UpgradeAvailable());
    }

    private void OnJobChanged(WorkshopWorkspaceEntity workspace) => Refresh();

    private void Refresh()
    {
        buildingTitle.SetUpgradable(_workshops.UpgradeAvailable());
        // Remove in the loop below does two things: it tells whether a shown job is still
        // finished, and it strikes that job off, leaving only jobs without a button. With two
        // buttons on A and B and C waiting, claiming A frees the first button and leaves C in the
        // list.
        var finished = Entity.UnlockedWorkspaces.Where(workspace => workspace.Completed).ToList();
        // A job keeps its button, so that none changes under the pointer or while it waits for the server.
        foreach (var button in claimButtons)
            if (button.Workspace is { } shown && !finished.Remove(shown)) button.Workspace = null;
        // Pairs free buttons with the remaining jobs in order and stops when either runs out.
        foreach (var (button, workspace) in claimButtons.Where(button => button.Workspace is null).Zip(finished)) button.Workspace = workspace;
    }
}
