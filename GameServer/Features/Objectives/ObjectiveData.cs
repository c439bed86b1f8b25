/*
 * Holds the objectives by collection and catalogue and checks them for mistakes. The public Check
 * looks for the story's chapters and for repeated ids, then hands each catalogue to the private
 * overload, which compares item ids with InventoryData. Other code finds objectives through
 * Config, and ObjectiveWatcherData checks its watchers against Ids.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using GameServer.Core;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using Tarnwick.Objectives;
using Tarnwick.Server.Objectives;

namespace GameServer.Features.Objectives;

[GameData("objectives")]
internal sealed class ObjectiveData : IGameData
{
    /// <summary>
    /// Reads the public fields of ObjectiveType by reflection, so a constant added there is
    /// accepted without a change here. GetValue(null) works for static fields, and each must hold a
    /// string.
    /// </summary>
    private static readonly string[] Types = [.. typeof(ObjectiveType).GetFields().Select(type => (string)type.GetValue(null)!)];

    public ObjectiveConfig Config { get; set; } = new();

    [JsonIgnore]
    public List<string> Ids => [.. Config.Collections.Values.SelectMany(c => c.Values).SelectMany(c => c.Objectives).Select(o => o.Id)];

    public void Check(DataCheck check)
    {
        for (var chapter = 1; chapter <= 7; chapter++)
            check.That(Config.Collections.TryGetValue($"lvl-main-c{chapter}", out var main) && main.ContainsKey("main"),
                "config.collections", $"lvl-main-c{chapter} with its catalogue main is missing.");
        // Progress is stored under the objective's id alone, so two objectives with the same id
        // would share one entry even in different collections. Ids keeps duplicates, which this
        // count needs.
        foreach (var twice in Ids.CountBy(id => id).Where(id => id.Value > 1))
            check.That(false, "config.collections", $"{twice.Key} names two objectives.");
        foreach (var (collection, catalogues) in Config.Collections)
            foreach (var (id, catalogue) in catalogues)
                Check(check, $"config.collections.{collection}.{id}", id, catalogue);
    }

    private static void Check(DataCheck check, string where, string id, ObjectiveCatalogueDefinition catalogue)
    {
        if (id != "main") check.That(catalogue is { Repeatable: true, Objectives.Length: 1 }, where, "a run's catalogue is repeatable and has one objective.");
        foreach (var objective in catalogue.Objectives)
        {
            var place = $"{where}.objectives.{objective.Id}";
            check.Known($"{place}.type", "type", [objective.Type], Types);
            check.That(objective is { Id.Length: > 0, MaxProgress: > 0 }, place, "an objective needs an id and a max_progress above 0.");
            check.Known($"{place}.requirements", "item", Items(objective.Requirements), check.Data<InventoryData>().Config.Items.Keys);
            check.Reward($"{place}.reward", objective.Reward);
        }
    }

    /// <summary>
    /// A kind that isn't listed gives an empty array, so Check has no item to look up for it.
    /// </summary>
    private static string[] Items(IObjectiveRequirementsPayload? requirements) => requirements switch
    {
        ItemObjectiveRequirementsPayload r => [r.ItemId],
        ToolCraftingObjectiveRequirements r => [r.ToolId],
        VehicleObjectiveRequirementsPayload r => [r.VehicleId],
        _ => [],
    };
}
