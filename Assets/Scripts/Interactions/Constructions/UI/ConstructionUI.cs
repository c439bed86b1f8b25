/*
 * Fits a building site into the base class's job view. It supplies the timer, the skip context and
 * the culling rule, and fills two displays: the requirement panel for an offer, and the title and
 * icon for a running job. The start and the end of a stage refresh the view, while a change of
 * state only updates the culling.
 */
using Engine;
using Tarnwick.Ads;
using Tarnwick.Interactions.UI;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.Skip;

namespace Tarnwick.Interactions.Constructions.UI;

/// <summary>The panel over a building site.</summary>
public sealed class ConstructionUI : JobUI
{
    private Construction _construction = null!;

    [Authored(Required = true)] private ConstructionPanel constructionPanel = null!;

    protected override Timer? Timer => Entity.Timer;

    /// <summary>
    /// Needs a running stage, since the timer is null between stages.
    /// </summary>
    protected override SkipPopupContext SkipContext => new(Entity.Id.Value, AdPlacements.ConstructionSkip, Timer!);

    /// <summary>
    /// The canvas is culled while the site lacks the Unlocked flag, and again once its last part is
    /// built.
    /// </summary>
    protected override bool ShouldCullCanvas => base.ShouldCullCanvas || !Entity.Unlocked || Entity.Constructed;

    private ConstructionEntity Entity => _construction.Entity;

    public void Construct(Construction construction) => _construction = construction;

    protected override void Starting()
    {
        base.Starting();
        Subscriptions.Add(_construction.OnStarted, Refresh);
        Subscriptions.Add(_construction.OnStageCompleted, Refresh);
        Subscriptions.Add(() => Entity.OnStateChanged += UpdateCanvasCulling, () => Entity.OnStateChanged -= UpdateCanvasCulling);
    }

    protected override void ShowOffer(bool visible)
    {
        // The inputs are filled before the panel becomes visible, so it doesn't open with old
        // amounts.
        if (visible) constructionPanel.UpdateInputs();
        constructionPanel.SetVisible(visible);
    }

    protected override void ShowJob(Timer timer)
    {
        ProgressPanel.Title = Entity.ProgressTitle;
        ProgressPanel.OutputIcon.SetSprite(Entity.Sprite);
    }
}
