using System.Globalization;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.StartCityLevel;

public sealed class StartCityLevelObjectiveRow : CanvasComponent
{
    [Authored(Required = true)] private LoadableImage iconImage = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private Label amountLabel = null!;

    /// <summary>Null hides the row.</summary>
    public void Show(ObjectiveEntity? objective)
    {
        Object.SetActive(objective is not null);
        if (objective is null) return;
        iconImage.SetSprite(objective.Icon);
        (titleLabel.Text, amountLabel.Text) = (objective.Title, objective.MaxProgress.ToString(CultureInfo.InvariantCulture));
    }
}
