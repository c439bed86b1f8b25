/*
 * Gives the world tests short ways to the services, the city and the inventory, and helpers that
 * report the events of a run straight to the game's systems. A run is started through Service,
 * filled with Smash, OpenChest and FinishObjectives, and then completed through Service. The
 * helpers take the level's id from the location, which ties each report to its run.
 */
using System.Linq;
using System.Threading.Tasks;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Rewards.Generators;
using Tarnwick.Server.Chests;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Utility.Exceptions;

namespace Tarnwick.Tests.Worlds;

/// <summary>Plays runs through the services and the server, without loading their levels.</summary>
public abstract class WorldTest : GameTest
{
    protected const string Money = "cur-money";
    protected const string Gold = "cur-goldcoin";
    protected const string Coins = "cur-campaigncoin";

    protected static WorldService Service => Get<WorldService>();
    protected static RewardGeneratorGroupEntity Income => Get<RewardGeneratorService>().Get(RewardGeneratorService.CAMPAIGN_GROUP_ID);
    /// <summary>
    /// Gives null if the city is not there, so a test must call Play before it touches City.
    /// </summary>
    protected static CityEntity City => Get<WorldRepository>().TryGet("city-0", out var city) ? city : null!;

    protected static long Count(string item) => Get<Inventory>().GetCount(new ItemContainer(new ItemId(item), 1));

    /// <summary>
    /// Reports each node as broken down from its full stages to 0. Nodes are named by kind and
    /// number, such as scrap-0 and scrap-1, so a second call with the same kind names the same
    /// nodes again. Nothing waits for the server here.
    /// </summary>
    protected static void Smash(RunLocationEntity place, string kind, int count, int stages)
    {
        for (var i = 0; i < count; i++) Get<ResourceNodeSystem>().Update(new(kind, $"{kind}-{i}", 0, stages, NewStage: 0), place.LevelRecord.Id);
    }

    /// <summary>
    /// Works only for a place with exactly one chest, since Single throws otherwise. The label ties
    /// the chest to the run's level.
    /// </summary>
    protected static Task<RewardPayload> OpenChest(RunLocationEntity place, int variant) =>
        Get<ChestSystem>().OpenAsync(new() { Id = place.Chests.Keys.Single(), Variant = $"{variant}", Label = place.LevelRecord.Id }, default);

    /// <summary>
    /// Sets every objective in the level's collection to its highest progress. The reports are sent
    /// on without waiting for a reply.
    /// </summary>
    protected static void FinishObjectives(RunLocationEntity place)
    {
        var system = Get<ObjectiveSystem>();
        foreach (var (catalogue, definition) in system.Config.Collections[place.LevelRecord.Id])
            foreach (var objective in definition.Objectives)
                system.Update(new() { Collection = place.LevelRecord.Id, Catalogue = catalogue, Id = objective.Id, Progress = objective.MaxProgress });
    }

    /// <summary>
    /// The objectives must be reported between start and end, because a heist ended with open
    /// objectives is not won and costs gold.
    /// </summary>
    protected static void Win(HeistLocationEntity heist)
    {
        Wait(Service.StartHeistAsync(heist, default));
        FinishObjectives(heist);
        Wait(Service.CompleteHeistAsync((HeistId)heist.Id, bonus: false, default));
    }

    /// <summary>
    /// Waits for the call to end without throwing its error, then looks inside the
    /// AggregateException that a task wraps around it. A call that succeeds has no exception and
    /// fails the check, as does any type other than RpcException itself.
    /// </summary>
    protected void AssertFails(Task call)
    {
        RunUntil(() => call.IsCompleted);
        Assert.IsType<RpcException>(call.Exception?.InnerException);
        TakeErrors();
    }
}
