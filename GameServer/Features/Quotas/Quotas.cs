/*
 * Limits purchases of store items whose "quota" property names a quota, and lists the player's
 * quotas for the client. Check refuses a purchase when the limit is used up or the cooldown still
 * runs, and Bought counts one. Both read through Get, which shows a lapsed period as zero uses
 * without storing that; the stored record changes only in Bought.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Store;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Quotas.Payloads.Definitions;
using Tarnwick.Server.Quotas.Requests;
using Tarnwick.Server.Quotas.Responses;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Quotas;

/// <summary>Counts how often something limited is bought.</summary>
internal sealed class Quotas(QuotaData data) : IFeature, IPurchaseRule
{
    public void Register(ProcedureMap procedures) =>
        procedures.List<ListQuotasRequest, ListQuotasResponse>(ServerRpcConstants.Quotas.LIST, (call, request) => new ListQuotasResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Quotas = data.Config.Quotas.Keys.ToDictionary(id => id, id => Get(call, id)),
        });

    public void Check(Call call, StoreItem item)
    {
        if (Name(item) is not { } id) return;
        var quota = Get(call, id);
        if (quota.UsageCount >= data.Config.Quotas[id].Limit) throw new Refusal("There is none left for now.");
        if (quota.CooldownEndsAt > call.Now) throw new Refusal("It is too early for the next one.");
    }

    public void Bought(Call call, StoreItem item)
    {
        if (Name(item) is not { } id) return;
        var definition = data.Config.Quotas[id];
        var quota = Get(call, id);
        // The period starts with its first purchase and later ones don't extend it. With a period
        // of 3600, a purchase at 1000 sets the reset to 4600, and another at 2000 leaves it there.
        call.State<QuotaState>().Quotas[id] = quota with
        {
            UsageCount = quota.UsageCount + 1,
            FirstUsedAt = quota.UsageCount == 0 ? call.Now : quota.FirstUsedAt,
            LastUsedAt = call.Now,
            NextResetAt = quota.UsageCount == 0 ? call.Now + definition.ResetPeriodSeconds : quota.NextResetAt,
            CooldownEndsAt = call.Now + definition.UsageCooldownSeconds,
        };
    }

    /// <summary>The count as it is now: it starts over when its period has passed.</summary>
    private static Quota Get(Call call, string id)
    {
        var quota = call.State<QuotaState>().Quotas.GetValueOrDefault(id) with { Id = id };
        // A reset clears the count but not the cooldown, which can therefore outlast the period. A
        // quota never used has a reset time of 0 and counts as lapsed.
        return quota.NextResetAt > call.Now ? quota : quota with { UsageCount = 0, NextResetAt = 0 };
    }

    private static string? Name(StoreItem item) => item.AdditionalProperties.GetValueOrDefault("quota");
}

internal sealed class QuotaState : IPlayerState
{
    public static string Name => "quotas";

    public Dictionary<string, Quota> Quotas { get; set; } = [];
}

[GameData("quotas")]
internal sealed class QuotaData : IGameData
{
    public QuotaConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        // A period of 0 would lapse at once, so the limit would never hold; a cooldown of 0 means
        // no wait.
        foreach (var (id, quota) in Config.Quotas)
            check.That(quota is { Limit: > 0, ResetPeriodSeconds: > 0, UsageCooldownSeconds: >= 0 }, $"config.quotas.{id}",
                "its limit and its period must be above 0.");
    }
}
