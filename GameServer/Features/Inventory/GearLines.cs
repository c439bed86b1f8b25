/*
 * Turns a "gear" line of a saved game into an owned item that may also be worn. Gear looks up the
 * definition among the wearable kinds and branches on its category: AddPiece rolls and stores a
 * new piece of equipment, while Upgrade edits a tool or vehicle in place. Both return an instance
 * id, which Wear needs to put the item on.
 */
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.SavedGames;
using Tarnwick.Server.Inventory;

namespace GameServer.Features.Inventory;

/// <summary>Equipment, tools and vehicles in saved games.</summary>
internal sealed class GearLines(InventoryData data, Items items, EquipmentRolls rolls, EquipmentFeature equipment) : ISavedGameLines
{
    public void Register(SavedGame game) => game.Add("gear ID [level=N] [stars=N] [rarity=NAME] [worn]", Gear);

    /// <summary>A piece of equipment is always a new one. A tool or vehicle that the player owns is changed.</summary>
    private void Gear(Call call, SavedLine line)
    {
        var definition = items.Definition(line.Id(data.Config.Items.Values.Where(item => ItemKinds.IsWorn(item.Category)).Select(item => item.Id)));
        var instanceId = definition.Category == ItemKinds.Equipment ? AddPiece(call, definition, line) : Upgrade(call, definition, line);
        if (line.Flag("worn")) equipment.Wear(call, instanceId);
    }

    private string AddPiece(Call call, InventoryItemPayload definition, SavedLine line)
    {
        var rarity = SavedLine.Known(line.Option("rarity") ?? "common", data.Config.AdditionalProperties.BaseRarities.Keys);
        var piece = Items.New(definition);
        rolls.Roll(definition, piece, rarity);
        // Equipment keeps its level as experience. Level 3 is stored as (3 - 1) * 100 = 200, which
        // ItemStats reads back as 200 / 100 + 1 = 3.
        piece.Numbers["experience"] = ((line.NumberOption("level") ?? 1) - 1) * ItemStats.ExperiencePerLevel;
        piece.Numbers["stars"] = line.NumberOption("stars") ?? 1;
        return items.AddInstance(call, piece);
    }

    private string Upgrade(Call call, InventoryItemPayload definition, SavedLine line)
    {
        // First throws on an empty sequence, so a missing item has to be added before it is looked
        // up.
        if (items.Count(call, definition.Id) == 0) items.Add(call, definition.Id, 1);
        var (instanceId, item) = items.Owned(call).First(owned => owned.Value.Id == definition.Id);
        if (line.NumberOption("level") is { } level) item.Numbers["level"] = level;
        // A vehicle's stars are kept under "shards", the number that its stats and upgrades read.
        if (definition.Category == ItemKinds.Vehicle && line.NumberOption("stars") is { } stars) item.Numbers["shards"] = stars;
        return instanceId;
    }
}
