/*
 * Decides which parts of the game are open to a player and remembers them in the Unlocked set of
 * FeatureState. An id gets into the set through an explicit Unlock, through CatchUp while the
 * features are listed, or through StoryLines in a saved game. Other features ask the static
 * IsUnlocked, which reads only that set, so a feature that is earned but neither listed nor
 * unlocked yet still counts as closed there.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Objectives;
using Tarnwick.Server.Features;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Story;

/// <summary>The parts of the game that open one by one.</summary>
internal sealed class FeatureUnlocks(FeatureData data, IEnumerable<IOwnershipSource> ownership) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        // IsUnlocked is asked first, so CatchUp runs only for ids that are not in the set, where
        // Add returns true. Listing can therefore change the player's state.
        procedures.List(ServerRpcConstants.Features.LIST, call => new FeatureRefreshResponse
        {
            Features = data.Server.Features.Keys.ToDictionary(id => id, id => IsUnlocked(call, id) || CatchUp(call, id)),
        });
        procedures.Action<FeatureUnlockRequest>(ServerRpcConstants.Features.UNLOCK, Unlock);
    }

    public static bool IsUnlocked(Call call, string id) => call.State<FeatureState>().Unlocked.Contains(id);

    /// <summary>The game may have been closed between the claim of the feature's objective or district and its unlock.</summary>
    private bool CatchUp(Call call, string id) => IsEarned(call, data.Server.Features[id]) && call.State<FeatureState>().Unlocked.Add(id);

    /// <summary>
    /// An objective takes precedence: if the feature names one, its claim alone decides and the
    /// district isn't looked at. A feature with neither is not earned here, so CatchUp leaves it
    /// closed.
    /// </summary>
    private bool IsEarned(Call call, FeatureData.Feature feature) => feature.Objective is { } objective
        ? call.State<ObjectiveState>().Objectives.GetValueOrDefault(objective).ClaimedAt > 0
        : feature.District is { } district && IsClaimed(call, district);

    private bool IsClaimed(Call call, string district) => ownership.Any(source => source.Owns(call, "district", district));

    private void Unlock(Call call, FeatureUnlockRequest request)
    {
        if (!data.Server.Features.TryGetValue(request.Feature, out var feature)) throw ServerError.BadInput("There is no such feature.");
        if (feature.District is { } district && !IsClaimed(call, district))
            throw new Refusal($"The district {district} must be claimed first.");
        // Unlocked is a set, so a repeated unlock changes nothing. Losing the district later
        // through Districts.Lose leaves the feature open.
        call.State<FeatureState>().Unlocked.Add(request.Feature);
    }
}

internal sealed class FeatureState : IPlayerState
{
    public static string Name => "features";

    public HashSet<string> Unlocked { get; set; } = [];
}

[GameData("features")]
internal sealed class FeatureData : IGameData
{
    /// <summary>
    /// Ids that the data must define. "workshop", for one, is the id that WorkshopFeature asks
    /// IsUnlocked about.
    /// </summary>
    private static readonly string[] Asked = ["ads", "shop", "workshop", "reward-pass", "tool-booster", "drone", "world", "gacha", "raids"];

    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        public Dictionary<string, Feature> Features { get; set; } = [];
    }

    public sealed class Feature
    {
        /// <summary>The district that must be claimed before, if any.</summary>
        public string? District { get; set; }

        /// <summary>Once this objective is claimed, the next session has the feature even if no unlock arrived.</summary>
        public string? Objective { get; set; }
    }

    public void Check(DataCheck check)
    {
        foreach (var id in Asked.Except(Server.Features.Keys)) check.That(false, "server.features", $"the feature {id} is missing.");
        var objectives = check.Data<ObjectiveData>().Ids;
        // An objective id that doesn't exist would have no claim time, so CatchUp could not open
        // its feature.
        foreach (var (id, feature) in Server.Features)
            if (feature.Objective is { } objective) check.Known($"server.features.{id}.objective", "objective", [objective], objectives);
    }
}
