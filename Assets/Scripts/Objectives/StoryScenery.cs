using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Objectives;

/// <summary>Shows the objects below it from the claim of one objective until the claim of another, in later sessions too.</summary>
public sealed class StoryScenery : Component
{
    private ObjectiveService _objectives = null!;

    /// <summary>If null, the objects show from the chapter's start.</summary>
    [Authored] private ObjectiveRecord? after;

    /// <summary>If null, the objects stay for good.</summary>
    [Authored] private ObjectiveRecord? until;

    public void Construct(ObjectiveService objectives)
    {
        _objectives = objectives;
        // The level's paths are laid out before this component starts.
        Show();
    }

    protected override void Starting() =>
        new Subscriptions(this).Add(() => _objectives.OnClaimed += OnClaimed, () => _objectives.OnClaimed -= OnClaimed);

    private void OnClaimed(ObjectiveEntity objective)
    {
        if (objective.Id == after?.Id || objective.Id == until?.Id) Show();
    }

    private void Show()
    {
        var shown = (after is null || Claimed(after)) && (until is null || !Claimed(until));
        foreach (var child in Transform.Children) child.Object.SetActive(shown);
    }

    private bool Claimed(ObjectiveRecord record) => _objectives.Get(record.Id) is { Claimed: true };
}
