using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Shop;
using BadgeTree = Corvane.Breadcrumbs.BreadcrumbSystem;
using static Workbench.Driver;

namespace Workbench;

/// <summary>What the player has as the game shows it: it must be the same after a restart.</summary>
internal sealed class Belongings
{
    private const int SecondsAround = 15;

    private readonly Dictionary<string, string> _lines = [];

    private Belongings()
    {
        foreach (var item in Get<Inventory>().Entity.Values.Where(item => item.Count > 0)) _lines[$"item {item.Id}"] = $"{item.Count}";
        foreach (var timer in Get<TimerSystem>().Timers.Values.Where(Runs)) _lines[$"timer {timer.Id}"] = $"{timer.CompleteAt}";
        foreach (var offer in Get<ShopOfferRepository>().Offers().Where(offer => offer.Available())) _lines[$"offer {offer.Id}"] = "available";
        // The badge of a resource that has run out may go with its item.
        var gone = Get<Inventory>().Entity.Items.Where(item => item.Count == 0).Select(item => $"{BreadcrumbService.INVENTORY_RESOURCES}.{item.Id.RecordId}");
        foreach (var badge in Get<BadgeTree>().GetActiveLeafPaths().Except(gone)) _lines[$"badge {badge}"] = "lit";
        if (Get<ObjectivePanelUI>().Objective is { } objective) _lines[$"objective {objective.Id}"] = $"{objective.Progress}";
    }

    /// <summary>A countdown ends during the restart, or has ended just now.</summary>
    public static bool ChangeSoon =>
        Get<Supervisor>().Timers.Any(timer => Math.Abs((timer.CompleteAt - WallClock.UtcNow).TotalSeconds) < SecondsAround);

    public static Belongings Take() => new();

    public string DifferencesFrom(Belongings before) => string.Join("; ",
        from key in _lines.Keys.Union(before._lines.Keys)
        let was = before._lines.GetValueOrDefault(key, "none")
        let now = _lines.GetValueOrDefault(key, "none")
        where was != now
        select $"{key} was {was} and is {now}");

    private static bool Runs(TimerPayload timer) => timer.CompletedAt == 0 && timer.CompleteAt.FromUnixTimestamp() > WallClock.UtcNow;
}
