/*
 * Connects the buttons of a business to its popups. Execute is the common entry and hands over to
 * Open, where each subclass checks the state of the business before it asks Popups for a view. A
 * level below 1 counts as unbuilt, and is checked before anything else.
 */
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.Drone;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.Interactions.ClickActions;

/// <summary>Opens a popup of the business that it belongs to.</summary>
public abstract class BusinessAction : Component, IAction
{
    protected const string BuildFirst = "Build a business first";

    private ILogger _logger = null!;

    /// <summary>Without it, a refusal is silent.</summary>
    [Authored] protected InfoPopup? InfoPopup { get; private set; }

    protected BusinessEntity Entity { get; private set; } = null!;
    protected DroneBusinessPopups Popups { get; private set; } = null!;

    public void Construct(BusinessEntity entity, DroneBusinessPopups popups, ILogger logger) => (Entity, Popups, _logger) = (entity, popups, logger);

    [Callable]
    public void Execute() => Open();

    protected abstract void Open();

    /// <summary>An unbuilt business has no menu, so getting here is a mistake in the level.</summary>
    protected void RefuseUnbuilt(string text)
    {
        InfoPopup?.Show(text);
        _logger.Error("Drone: trying to open upgrade when business when it's not built yet");
    }
}

public sealed class OpenBusinessComponentsAction : BusinessAction
{
    protected override void Open()
    {
        // Being unbuilt is an ordinary case here, so the message is shown without the error that
        // RefuseUnbuilt logs.
        if (Entity.Level < 1) InfoPopup?.Show(BuildFirst);
        else if (Entity.UpgradeTimer is not null) InfoPopup?.Show("Upgrade in progress");
        else Popups.Open(Entity);
    }
}

public sealed class OpenBusinessInfoAction : BusinessAction
{
    protected override void Open()
    {
        if (Entity.Level < 1) RefuseUnbuilt(BuildFirst);
        else Popups.Open(Entity, info: true);
    }
}

public sealed class OpenBusinessUpgradeAction : BusinessAction
{
    protected override void Open()
    {
        // A level of 0 shows "Locked" and logs an error. At level 2 the upgrade view opens if no
        // upgrade timer is set; with one, the press does nothing and shows no message.
        if (Entity.Level < 1) RefuseUnbuilt("Locked");
        else if (Entity.UpgradeTimer is null) Popups.Open(Entity, upgrade: true);
    }
}
