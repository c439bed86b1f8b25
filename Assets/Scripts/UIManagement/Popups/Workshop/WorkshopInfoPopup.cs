/*
 * Builds one row for each entry of the workshop's upgrades as the popup opens. Open instantiates
 * the row template under its parent and gives each copy a level, a definition and a mark for the
 * current level; the row fills its own labels and passes the recipes on to its strip. Nothing
 * removes old rows, which works because a popup is created anew for each opening.
 */
using System.Linq;
using Engine;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Popups.Workshop.WorkshopInfo;

/// <summary>Lists what each level of the workshop brings.</summary>
public sealed class WorkshopInfoPopup : UIPopup
{
    private WorkshopEntity _workshop = null!;
    private Container _container = null!;

    [Authored(Required = true)] private WorkshopInfoElement rowTemplate = null!;
    [Authored(Required = true)] private Transform infoElementParent = null!;

    public void Construct(WorkshopService workshops, Container container) => (_workshop, _container) = (workshops.Get(), container);

    protected override void Open()
    {
        base.Open();
        // The index starts at 0 and levels at 1, so the entry at index 2 is level 3 and is marked
        // when the workshop's Level is 3.
        foreach (var (index, definition) in _workshop.Upgrades.Index())
            _container.Instantiate(rowTemplate, infoElementParent).Show(index + 1, definition, current: index + 1 == _workshop.Level);
    }
}

/// <summary>One level of the workshop.</summary>
public sealed class WorkshopInfoElement : CanvasComponent
{
    [Authored(Required = true)] private Label levelText = null!;
    [Authored(Required = true)] private Label craftLimitLabel = null!;
    [Authored(Required = true)] private Label craftingSpeedText = null!;
    [Authored(Required = true)] private RecipeStrip newRecipes = null!;
    [Authored(Required = true)] private SceneObject background = null!;
    [Authored(Required = true)] private SceneObject currentLevelBackground = null!;

    public void Show(int level, WorkshopEntity.UpgradeDefinition definition, bool current)
    {
        // Stripes the list: levels 2 and 4 show this background, 1 and 3 don't.
        background.SetActive(level % 2 == 0);
        currentLevelBackground.SetActive(current);
        (levelText.Text, craftLimitLabel.Text) = ($"{level}", $"{definition.CraftingLimit}");
        craftingSpeedText.Text = WorkshopTexts.Speed(definition.CraftingSpeed);
        newRecipes.Show(definition.Recipes);
    }
}
