/*
 * Shows the product and amount of one finished workspace, and claims it on a click.
 * WorkshopSelectableBuildingUI decides which workspace it holds by setting Workspace, and setting
 * null frees the button for another job. The claim itself doesn't clear Workspace; that happens
 * when the panel refreshes.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Workshops;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>Collects one finished job of the workshop from above.</summary>
public sealed class WorkshopClaimButton : Component
{
    private UIFly _fly = null!;
    private WorkshopService _workshops = null!;

    [Authored(Required = true)] private DynamicButton button = null!;
    [Authored(Required = true)] private ServerButton call = null!;
    [Authored(Required = true)] private Label label = null!;
    [Authored(Required = true)] private LoadableImage icon = null!;

    /// <summary>The button is hidden while it has none.</summary>
    public WorkshopWorkspaceEntity? Workspace
    {
        get;
        set
        {
            field = value;
            if (value is null)
            {
                button.HideInstant();
                return;
            }
            var product = ProductOf(value);
            button.ShowInstant();
            icon.SetSprite(product.Item!.Sprite);
            label.Text = product.Amount.ToSuffixed();
        }
    }

    public void Construct(UIFly fly, WorkshopService workshops) => (_fly, _workshops) = (fly, workshops);

    [Callable]
    public void Claim()
    {
        // Copied to a local, so that the flight and the claim concern the same job even if
        // Workspace changes meanwhile.
        if (Workspace is not { } workspace) return;
        call.Run(session => _fly.Run(new UIFlyItemDto(ProductOf(workspace), label.Transform)).ConfirmAfter(_workshops.ClaimAsync(workspace, session)));
    }

    /// <summary>
    /// Needs a workspace with a Result, of which only the first item counts. The amount comes from
    /// the workspace, not from the result.
    /// </summary>
    private static ItemContainer ProductOf(WorkshopWorkspaceEntity workspace) => new(workspace.Result!.Items[0], workspace.Amount);
}
