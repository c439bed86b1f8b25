using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives.UI;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Server.ResourceNodes;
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

    /// <summary>The coins, crates and enemies that are gone. At a start he takes at once what lies beside him, and hits back.</summary>
    private readonly HashSet<string> _taken =
    [
        .. Get<ResourceNodeSystem>().ResourceNodes.Select(node => $"{node}"), .. Get<PickupNodeSystem>().PickupNodes.Select(node => $"{node}"),
        .. FindAll<NpcSpawner>().Where(spawner => !spawner.Available).Select(spawner => spawner.Id),
    ];

    private Belongings()
    {
        foreach (var item in Get<Inventory>().Entity.Values.Where(item => item.Count > 0)) _lines[$"item {item.Id}"] = $"{item.Count}";
        foreach (var timer in Get<TimerSystem>().Timers.Values.Where(Runs)) _lines[$"timer {timer.Id}"] = $"{timer.CompleteAt}";
        foreach (var offer in Get<ShopOfferRepository>().Offers().Where(offer => offer.Available())) _lines[$"offer {offer.Id}"] = "available";
        // The badge of a resource that has run out may go with its item.
        var gone = Get<Inventory>().Entity.Items.Where(item => item.Count == 0).Select(item => $"{BreadcrumbService.INVENTORY_RESOURCES}.{item.Id.RecordId}");
        foreach (var badge in Get<BadgeTree>().GetActiveLeafPaths().Except(gone)) _lines[$"badge {badge}"] = "lit";
        if (Get<ObjectivePanelUI>().Objective is { Claimed: false } objective) _lines[$"objective {objective.Id}"] = $"{objective.Progress}";
    }

    /// <summary>
    /// A countdown ends during the restart, or has ended just now, or the hero still breaks something that pays, or what he has done is about
    /// to be rewarded.
    /// </summary>
    public static bool ChangeSoon => Get<ConstructionShowcase>().Active || Get<ObjectivePanelUI>().Objective is { Completed: true } ||
        PlayerPawn.Combat is { Focus: not null } or { InCombat: true } ||
        Get<Supervisor>().Timers.Any(timer => Math.Abs((timer.CompleteAt - WallClock.UtcNow).TotalSeconds) < SecondsAround);

    public static Belongings Take() => new();

    public string DifferencesFrom(Belongings before) => string.Join("; ",
        from key in _lines.Keys.Union(before._lines.Keys)
        let was = before._lines.GetValueOrDefault(key, "none")
        let now = _lines.GetValueOrDefault(key, "none")
        // The shop may have more on its shelves, because the story unlocks goods.
        where was != now && !(was == "none" && (key.StartsWith("offer", StringComparison.Ordinal) || key.StartsWith("badge Shop", StringComparison.Ordinal)))
            && (_taken.IsSubsetOf(before._taken) || !MayBeEarned(key))
        select $"{key} was {was} and is {now}");

    private static bool MayBeEarned(string key) => key.StartsWith("item", StringComparison.Ordinal) || key.StartsWith("objective", StringComparison.Ordinal);

    private static bool Runs(TimerPayload timer) => timer.CompletedAt == 0 && timer.CompleteAt.FromUnixTimestamp() > WallClock.UtcNow;
}
