/*
 * Switches an object on or off by asking Selectable whenever the component is enabled. The
 * business variant also asks after each upgrade, and needs its entity before it is enabled. The
 * other two keep the default, so their object is switched on.
 */
using Engine;
using Tarnwick.Businesses;

namespace Tarnwick.Drone;

/// <summary>Switches the clickable part of a building on when the building can be used.</summary>
public abstract class DroneSelectableActivator : Component
{
    [Authored(Required = true)] private SceneObject selectableObject = null!;

    protected virtual bool Selectable => true;

    protected override void Enabling() => Refresh();

    protected void Refresh() => selectableObject.SetActive(Selectable);
}

public sealed class DroneSelectableBusinessActivator : DroneSelectableActivator
{
    private BusinessEntity _entity = null!;

    /// <summary>
    /// Level 0 keeps the object off; reaching level 1 turns it on.
    /// </summary>
    protected override bool Selectable => _entity.Level > 0;

    public void Construct(BusinessEntity entity) => _entity = entity;

    protected override void Enabling()
    {
        // This refresh also catches upgrades that happened while the component was disabled.
        base.Enabling();
        _entity.OnUpgraded += Refresh;
    }

    protected override void Disabling() => _entity.OnUpgraded -= Refresh;
}

public sealed class DroneSelectableGachaActivator : DroneSelectableActivator;

public sealed class DroneSelectableWorkshopActivator : DroneSelectableActivator;
