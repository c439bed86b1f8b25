/*
 * Follows the workshop's level from Starting to Destroying. The added objects depend on the
 * current level alone and are set at the start and after each upgrade, whereas OnUpgrade fires
 * only at the upgrade itself, so a level reached earlier shows its objects without repeating its
 * event.
 */
using System.Collections.Generic;
using Engine;

namespace Tarnwick.Workshops;

[Authored]
public sealed class WorkshopUpgradeEvent
{
    public int Level { get; set; }

    /// <summary>Stands in the level from then on.</summary>
    public SceneObject? Adds { get; set; }

    public AuthoredEvent OnUpgrade { get; set; } = new();
}

/// <summary>Raises an event of the level when the workshop reaches a level.</summary>
public sealed class WorkshopWatcher : Component
{
    private WorkshopEntity _workshop = null!;

    [Authored] public List<WorkshopUpgradeEvent> UpgradeEvents { get; private set; } = [];

    public void Construct(WorkshopService workshops) => _workshop = workshops.Get();

    protected override void Starting()
    {
        _workshop.OnUpgraded += OnUpgraded;
        ShowAdditions();
    }

    protected override void Destroying() => _workshop.OnUpgraded -= OnUpgraded;

    private void OnUpgraded()
    {
        ShowAdditions();
        // Only the first entry for exactly this level fires; a jump from 2 to 4 skips that of 3.
        UpgradeEvents.Find(upgrade => upgrade.Level == _workshop.Level)?.OnUpgrade.Invoke();
    }

    private void ShowAdditions()
    {
        foreach (var upgrade in UpgradeEvents) upgrade.Adds?.SetActive(_workshop.Level >= upgrade.Level);
    }
}
