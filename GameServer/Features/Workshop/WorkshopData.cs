/*
 * Holds the workshop's levels, recipes and slot offers, and checks the relations between them that
 * WorkshopFeature and WorkshopSlotOffers rely on when they index lists by level or by bought
 * slots.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using Tarnwick.Server.Workshops;

namespace GameServer.Features.Workshop;

[GameData("workshop")]
internal sealed class WorkshopData : IGameData
{
    public WorkshopConfig Config { get; set; } = new();

    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>
        /// The order matters: an offer can be bought only when its index equals the number of slots
        /// bought so far.
        /// </summary>
        public List<string> SlotOffers { get; set; } = [];
    }

    public int Size(WorkshopState workshop) => Math.Min(Config.InitialSize + workshop.BoughtSlots, Config.MaxSize);

    public void Check(DataCheck check)
    {
        check.That(Config.InitialSize + Server.SlotOffers.Count == Config.MaxSize, "server.slot_offers", "each slot beyond the first ones needs an offer.");
        // Upgrade reads both lists at the index Level - 1, so they must be equally long.
        check.That(Config.UpgradeBusinessRequirements.Length == Config.Levels.Length, "config.upgrade_business_requirements", "each level needs an entry.");
        foreach (var (index, level) in Config.Levels.Index())
        {
            // Make divides by Speed, and a MakeLimit of 0 would refuse every amount.
            check.That(level is { Speed: > 0, MakeLimit: > 0, Experience: > 0 }, $"config.levels[{index}]", "its numbers must be above 0.");
            check.Cost($"config.levels[{index}].cost", level.Cost);
        }

        foreach (var (id, recipe) in Config.Recipes)
        {
            // Level 0 passes, as it marks a recipe that needs a blueprint.
            check.That(recipe.Level <= Config.Levels.Length, $"config.recipes.{id}.level", "the workshop has no such level.");
            check.Cost($"config.recipes.{id}.input", recipe.Input);
            check.Reward($"config.recipes.{id}.reward", recipe.Output);
        }
    }
}
