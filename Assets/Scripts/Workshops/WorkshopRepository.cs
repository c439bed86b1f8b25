/*
 * Get creates the one entity when it is first needed, and Patch brings it up to the server's
 * state, then and on each update between Initialize and Dispose. MakeAsync, ClaimAsync and
 * UpgradeAsync only send the request and translate the reply; applying the result to the entity is
 * left to the caller.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Server.Workshops;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Repository;
using WireMakeRequest = Tarnwick.Server.Workshops.WorkshopMakeRequest;

namespace Tarnwick.Workshops;

/// <summary>Keeps the workshop's entity in step with the server.</summary>
public sealed class WorkshopRepository(
    WorkshopEntityFactory factory, WorkshopSystem system, WorkshopRecipeRepository recipes, TimerRepository timers, RewardMapper rewardMapper)
    : IInitialize, IDisposable
{
    private WorkshopEntity? _entity;

    public void Initialize() => system.OnUpdate += Patch;

    public void Dispose() => system.OnUpdate -= Patch;

    public WorkshopEntity Get()
    {
        if (_entity is not null) return _entity;

        // Assigned before Patch runs, because Patch returns at once while the field is null.
        _entity = factory.Create(system.Config!);
        Patch();
        return _entity;
    }

    public async Task<Timer> MakeAsync(WorkshopWorkspaceEntity workspace, WorkshopMakeRequest request, CancellationToken canceller)
    {
        // Only the timer's id is used from the reply. The timer itself must be in the timer
        // repository by then, or the call throws.
        var timer = await system.MakeAsync(new WireMakeRequest { Slot = workspace.Id, Recipe = request.Recipe.Id, Amount = request.Amount }, canceller);
        return timers.Get(new TimerId(timer.Id)) ?? throw new InvalidOperationException($"The craft of {request.Recipe.Id} has no timer");
    }

    public async Task<Reward> ClaimAsync(WorkshopWorkspaceEntity workspace, CancellationToken canceller) =>
        rewardMapper.Map(await system.ClaimAsync(new WorkshopClaimRequest { Slot = workspace.Id }, canceller));

    public Task UpgradeAsync(CancellationToken canceller) => system.UpgradeAsync(canceller);

    public async Task RefreshAsync(CancellationToken canceller)
    {
        // The slots only name their timers, and a timer whose reply was lost isn't known yet.
        await timers.RefreshAsync(canceller);
        await system.RefreshAsync(includeConfig: false, canceller);
    }

    private void Patch()
    {
        var state = system.Workshop;
        // Updates before the first Get can be skipped, since Get patches from the current state
        // itself.
        if (_entity is null || state == default) return;

        _entity.Patch(new WorkshopPatch(Unlocked: true, state.Size, state.Level, state.Experience.ToInt(), recipes.Get(state.AvailableRecipes)));
        foreach (var workspace in _entity.Workspaces)
        {
            var listed = state.Slots.TryGetValue(workspace.Id, out var slot);
            // If the slot holds timer A and the server lists B, A is removed and its job dropped
            // without experience; B is started below.
            if (workspace.Timer is { } old && old.Id.Value != slot.TimerId)
            {
                timers.Remove(old.Id);
                workspace.Clear();
            }

            // Start ignores a timer that the slot already holds, so repeated patches don't raise
            // OnStarted again. While the recipe or timer is unknown, nothing is started.
            if (listed && recipes.Get(slot.Recipe) is { } recipe && timers.Get(new TimerId(slot.TimerId)) is { } timer)
                workspace.Start(new WorkshopMakeRequest(recipe, slot.Amount.ToInt()), timer);
        }
    }
}
