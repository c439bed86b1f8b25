/*
 * Lists the parent businesses and the cost of the entity's next upgrade, and sends the upgrade to
 * the server when all rows are met. Otherwise it refuses with a reason and bounces the unmet rows.
 * It closes on the entity's upgrade event, not on the result of the call. The showcase is active
 * from opening until closing begins.
 */
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Businesses;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Offers the first level of a business, while the camera shows its site.</summary>
public sealed class BusinessBuildPopup : BusinessPopup
{
    private BusinessService _service = null!;
    private BusinessShowcase _showcase = null!;

    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private Label buildTimeText = null!;
    [Authored(Required = true)] private RequirementList requirements = null!;
    [Authored(Required = true)] private ServerButton buildButton = null!;

    public void Construct(BusinessService service, BusinessShowcase showcase) => (_service, _showcase) = (service, showcase);

    [Callable]
    public void OnClickBuild()
    {
        // Comes before the requirements, so that a press while waiting or offline doesn't also
        // bring a refusal about them.
        if (!buildButton.CheckReady()) return;
        if (requirements.AllMet) buildButton.Run(session => _service.UpgradeAsync(Entity, session));
        else
        {
            // A missing parent is named first; the cost is the reason only when the parent check
            // gives null.
            buildButton.Refuse(Helper.ParentRefusal(Entity) ?? Helper.CostRefusal(Entity.NextUpgrade!.Cost));
            requirements.PopUnmet();
        }
    }

    protected override void Open()
    {
        base.Open();
        // The popup needs an entity that still has a next upgrade.
        var upgrade = Entity.NextUpgrade!;
        (title.Text, description.Text, buildTimeText.Text) = (Entity.Title, Entity.Description, BusinessPopupHelper.DurationText(upgrade));
        // Passed as a function, so that the row is written again on each refresh. From level 0,
        // the parents are checked for level 1.
        foreach (var parent in Entity.ParentBusinesses) requirements.Add(() => Helper.CreateParentBusinessRequirement(Entity.Level + 1, parent));
        requirements.AddCosts(upgrade.Cost);
        ShowBusiness();
        WhileOpen.Add(() => Entity.OnUpgrade += OnStarted, () => Entity.OnUpgrade -= OnStarted);
    }

    protected override void ShowBusiness() => _showcase.Activate(Entity);

    protected override void Close()
    {
        _showcase.Deactivate();
        base.Close();
    }

    private void OnStarted()
    {
        Audio(Sounds.InputFeedback.Success);
        OnClickClose();
    }
}
