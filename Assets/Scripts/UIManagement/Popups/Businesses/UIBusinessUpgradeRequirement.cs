using Engine;
using Tarnwick.Businesses;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens.Workshop;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The row of a business that something else depends on. Its button opens that business's popup.</summary>
public sealed class UIBusinessUpgradeRequirement : UITextPair
{
    private ScreenManager _screens = null!;
    private InfoPopupFactory _infoPopups = null!;

    [Authored(Required = true)] private DynamicButton goButton = null!;

    public BusinessEntity? Business
    {
        get;
        set
        {
            field?.OnUpgraded -= RefreshButton;
            field = value;
            field?.OnUpgraded += RefreshButton;
            if (value is not null) RefreshButton();
        }
    }

    private string? Refusal => Business?.UpgradeTimer is not null ? "Upgrade in progress" : Business?.CurrentUpgrade is null ? "Locked" : null;

    public void Construct(ScreenManager screenManager, InfoPopupFactory infoPopups) => (_screens, _infoPopups) = (screenManager, infoPopups);

    [Callable]
    public void OnClickGo()
    {
        if (Refusal is { } refusal)
        {
            _infoPopups.CreateAbove(goButton.RectTransform, refusal);
            return;
        }
        var context = new BusinessComponentsPopupContext(Business!);
        _screens.Active?.Popups.CloseAll(animate: true);
        if (_screens.Active is WorkshopScreen workshop) workshop.OnClickBack();

        // TODO: On the overview screen the drone's showcase settings must be on while this popup is open.
        _screens.OpenPopup<BusinessComponentsPopup>(new OpenRequest { Context = context });
    }

    protected override void Disabling() => Business = null;

    private void RefreshButton() => goButton.SetType(Refusal is null ? ButtonType.Neutral : ButtonType.Disabled);
}
