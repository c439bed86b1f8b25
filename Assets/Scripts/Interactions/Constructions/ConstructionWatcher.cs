/*
 * Checks the listed sites at start and after each completion, and stores a flag under Id so that
 * the event is not raised again.
 */
using System.Linq;
using Engine;
using Tarnwick.Server.ObjectStates;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Interactions.Constructions;

/// <summary>Raises its event once for each player, when all its constructions are finished.</summary>
public sealed class ConstructionWatcher : Component
{
    private ObjectStateSystem _states = null!;

    [Authored] private Construction[] constructions = [];
    [Authored] private AuthoredEvent onAllConstructed = new();

    [Authored(Required = true)] public string Id { get; private set; } = "";

    public void Construct(ObjectStateSystem states) => _states = states;

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        foreach (var construction in constructions) subscriptions.Add(construction.OnCompleted, Check);
        // The sites may have been finished before this component started, and then no OnCompleted
        // would follow.
        Check();
    }

    private void Check()
    {
        // A stored value above 0 means already raised. An empty list counts as all constructed.
        if (_states.TryGet(Id, out var state) && state > 0 || !constructions.All(construction => construction.Entity.Constructed)) return;

        onAllConstructed.Invoke();
        _states.Update(Id, 1);
    }
}
