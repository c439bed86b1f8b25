/*
 * Makes one QuotaEntity per id at the first Get, and returns that same object from then on, so
 * callers may keep it and listen to it. Each refresh of the system patches the known entities with
 * the server's count and end times.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.Quotas;

namespace Tarnwick.Quotas;

public sealed class QuotasRepository(QuotasSystem system, Supervisor supervisor, ISatellite satellite, CancellationToken session) : IInitialize, IDisposable
{
    private const string TIMER_ID_PREFIX = "QUOTA_ENTITY_";
    private const string NEXT_RESET_TIMER_ID_SUFFIX = "_RESET";

    private readonly Dictionary<string, QuotaEntity> _entities = [];

    public void Initialize() => system.OnRefresh += OnSystemRefresh;

    public void Dispose() => system.OnRefresh -= OnSystemRefresh;

    /// <summary>A quota that the server doesn't know has the limit 0, so it is never available.</summary>
    public QuotaEntity Get(string id)
    {
        if (_entities.TryGetValue(id, out var entity)) return entity;
        var limit = system.Config?.Quotas.GetValueOrDefault(id).Limit ?? 0;
        entity = new QuotaEntity(id, limit, CreateEndedTimer(TIMER_ID_PREFIX + id), CreateEndedTimer(TIMER_ID_PREFIX + id + NEXT_RESET_TIMER_ID_SUFFIX));
        Patch(entity);
        return _entities[id] = entity;
    }

    public Task RefreshAsync() => system.RefreshAsync(session);

    private void OnSystemRefresh()
    {
        // A listener of OnUpdated may call Get with a new id, which adds to the dictionary; the
        // copy keeps the loop valid.
        foreach (var entity in _entities.Values.ToArray()) Patch(entity);
    }

    private Timer CreateEndedTimer(string id)
    {
        // The timer has to be completed from the start, because an entity is available only when
        // its cooldown is.
        var timer = supervisor.Create(new(id), 0);
        supervisor.Complete(timer);
        return timer;
    }

    private void Patch(QuotaEntity entity)
    {
        if (system.Quotas?.Values.FirstOrDefault(quota => quota.Id == entity.Id) is not { Id: not null } state) return;
        // This still sees the old count, as the entity is patched last. With a limit of 5, going
        // from 4 to 5 starts the cooldown; a further refresh at 5 leaves it alone.
        if (entity.UsageCount < entity.Limit) RunUntil(entity.UsageCooldownTimer, state.CooldownEndsAt);
        // Must come before the count: while this timer is completed, UsageCount reads 0, and
        // listeners would see that.
        RunUntil(entity.ResetTimer, state.NextResetAt);
        entity.Patch(new QuotaEntityPatchRequest(state.UsageCount));
    }

    private void RunUntil(Timer timer, long unixSeconds)
    {
        var (now, end) = (satellite.Time, unixSeconds.FromUnixTimestamp());
        // An end that has passed leaves the timer as it was.
        if (now < end) timer.Patch(now, end);
    }
}
