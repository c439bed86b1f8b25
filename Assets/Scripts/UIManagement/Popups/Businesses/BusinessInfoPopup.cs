using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Lists a business's description and stats. It lies over the components popup, whose close button closes it.</summary>
public sealed class BusinessInfoPopup : BusinessPopup
{
    [Authored(Required = true)] private Label businessDescription = null!;
    [Authored(Required = true)] private RequirementList stats = null!;

    protected override void Open()
    {
        base.Open();
        businessDescription.Text = Entity.Description;
        Helper.AddStats(stats, Entity, (_, value) => BusinessPopupHelper.Format(value));
    }
}
