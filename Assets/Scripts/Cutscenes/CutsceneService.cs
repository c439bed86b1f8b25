/*
 * Sends reports without making the caller wait, and remembers which are under way, so that a
 * cutscene can treat a pending report like an accepted one. Beginning and end share the path
 * through Report but have a set each, since both can be pending at once.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;

namespace Tarnwick.Cutscenes;

/// <summary>Reports the beginning and the end of cutscenes. An entity changes only when the server has accepted the report.</summary>
public sealed class CutsceneService(CutsceneRepository repository, ISatellite satellite)
{
    private readonly HashSet<CutsceneEntity> _accepting = [];
    private readonly HashSet<CutsceneEntity> _completing = [];

    public CutsceneEntity? GetCutscene(string id) => repository.GetCutsceneEntity(id);

    public CutsceneEntity[] GetCutscenes() => repository.GetCutsceneEntities();

    public bool Accepting(CutsceneEntity entity) => _accepting.Contains(entity);

    public bool Completing(CutsceneEntity entity) => _completing.Contains(entity);

    public void BeginCutscene(CutsceneEntity entity, CancellationToken canceller) =>
        Report(entity, _accepting, repository.BeginCutscene(entity, canceller), entity.Start).Forget();

    public void CompleteCutscene(CutsceneEntity entity, CancellationToken canceller) =>
        Report(entity, _completing, repository.CompleteCutscene(entity, canceller), entity.Complete).Forget();

    private async Task Report(CutsceneEntity entity, HashSet<CutsceneEntity> pending, Task call, Action<DateTime> store)
    {
        pending.Add(entity);
        try
        {
            await call;
            // The time is stored before the entity leaves the set, so on success there is no
            // moment when it counts as neither pending nor stored.
            store(satellite.Time);
        }
        finally
        {
            // Runs after a failure or a cancellation too, so the entity can be reported again.
            pending.Remove(entity);
        }
    }
}
