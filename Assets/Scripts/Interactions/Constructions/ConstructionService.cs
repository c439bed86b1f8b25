using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell.Timers;
using Tarnwick.Core;
using Tarnwick.Core.Timers;
using Tarnwick.Economy;
using Tarnwick.Utility.Extensions;
using Utility.Exceptions;

namespace Tarnwick.Interactions.Constructions;

/// <summary>Changes a site's state, delivers to it and completes its stages.</summary>
public sealed class ConstructionService(ConstructionRepository repository, ILogger logger, TimerRepository timers, Inventory inventory)
{
    /// <summary>The entity takes the state at once, and keeps it if the server refuses.</summary>
    public void SetState(ConstructionEntity entity, ConstructionState state, Action<bool>? onResponse = null)
    {
        entity.Patch(new ConstructionPatch(state));
        repository.SetState(entity, accepted =>
        {
            onResponse.TryInvoke(accepted);
            if (!accepted) logger.Error($"Failed to set state {state} for construction {entity.Id}");
        });
    }

    /// <summary>Delivers one requirement of the active part in full. The last delivery starts the stage.</summary>
    public async Task<bool> FillAsync(ConstructionEntity entity, int requirement, CancellationToken canceller)
    {
        var part = entity.ActivePart!;
        var goods = part.RequiredItems[requirement];
        try
        {
            await inventory.PayAsync([goods], async () =>
            {
                var reply = new TaskCompletionSource<bool>();
                part.FillRequirement(requirement);
                repository.Fill(entity, goods, reply.SetResult);
                if (!await reply.Task.WaitAsync(canceller)) throw new RpcException("The delivery was refused");
            });
        }
        catch (RpcException)
        {
            logger.Error($"Failed to fill requirement {requirement}, for construction {entity.Id}");
            return false;
        }

        part.FilledRequirement(requirement);
        if (!entity.Started && part.Filled && timers.Get(new TimerId(entity.Id.InstanceId!)) is { } timer) entity.ConstructStage(timer);
        return true;
    }

    /// <summary>Completes the stage whose timer has ended.</summary>
    public void Complete(ConstructionEntity entity, Action<bool>? onResponse = null)
    {
        var (part, timer) = (entity.ActivePart!, entity.Timer);
        repository.Complete(entity, accepted =>
        {
            // The server accepts the call but skips the site if its own timer is still running.
            var built = accepted && part.ConstructedAt != default;
            onResponse.TryInvoke(built);
            if (!built) logger.Error($"Failed to complete construction {entity.Id}");
            if (!built || timer is null || entity.Timer != timer) return;

            timers.Remove(timer.Id);
            entity.FinishStage();
        });
    }
}
