/*
 * Carries what is needed to load a heist, a raid or a riot: the scene, the loading pictures, the
 * durations, the vehicle and the objectives. The abstract record holds what the three kinds share,
 * and each sealed record gives one kind a type to be told apart by. For works in two steps: it
 * makes the record of the location's kind with its required members, then copies it with the
 * shared values. The properties can be set only while a record is built or copied, so a later
 * change takes another with expression.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Formulas;
using Engine;
using Tarnwick.Chests;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;
using Tarnwick.Objectives;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Levels;

/// <summary>Loads a level for a run against the clock.</summary>
public abstract record LoadCityLevelRequest : ILoadLevelRequest
{
    /// <summary>
    /// For takes this from the level record and not from the location, so two locations that use
    /// the same level get the same Id; LocationId tells them apart.
    /// </summary>
    public required string Id { get; init; }
    public LevelFeatures Features { get; init; }
    public required AssetReference SceneAssetReference { get; init; }
    public LoadingGraphicsRecord? LoadingGraphicsRecord { get; init; }
    public LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; init; }
    public NpcStatScale NpcStatScale { get; init; } = NpcStatScale.Default;

    /// <summary>The variants that each kind of chest may show here. A riot has none.</summary>
    public IReadOnlyDictionary<string, ChestEntry> Chests { get; init; } = new Dictionary<string, ChestEntry>();

    public ILocationId? LocationId { get; init; }
    public string Title { get; init; } = "";
    public string Description { get; init; } = "";

    /// <summary>In seconds; 0 for a run without a limit.</summary>
    public int Duration { get; init; }

    public int AlarmDuration { get; init; }
    public int SuggestedCombatPower { get; init; }
    public VehicleItemEntity? VehicleEntity { get; init; }
    public IReadOnlyList<ObjectiveEntity> ObjectiveEntities { get; init; } = [];
    /// <summary>
    /// For sets neither callback, so both stay null unless the caller adds them to a copy.
    /// </summary>
    public Action? OnLoadHidden { get; init; }
    public Action? OnLoaded { get; init; }

    /// <summary>Builds the request that fits the location's kind. Objectives that are null are left out.</summary>
    public static LoadCityLevelRequest For(RunLocationEntity location, LevelFeatures features, VehicleItemEntity vehicle, params ObjectiveEntity?[] objectives)
    {
        var level = location.LevelRecord;
        // Id and SceneAssetReference are required members, so each arm has to set them itself. A
        // new kind of location needs an arm here, or it ends in the exception.
        LoadCityLevelRequest request = location switch
        {
            HeistLocationEntity heist => new LoadHeistLevelRequest
            {
                Id = level.Id,
                SceneAssetReference = level.SceneAssetReference,
                PenaltyFormula = heist.PenaltyFormula,
            },
            RaidLocationEntity => new LoadRaidLevelRequest { Id = level.Id, SceneAssetReference = level.SceneAssetReference },
            RiotLocationEntity => new LoadRiotLevelRequest { Id = level.Id, SceneAssetReference = level.SceneAssetReference },
            _ => throw new ArgumentException($"There is no run for a {location.GetType().Name}"),
        };
        // The copy keeps the runtime type, so a heist is still a LoadHeistLevelRequest with its
        // PenaltyFormula, although the variable has the abstract type. OfType keeps the order:
        // objectives a, null, b become a, b.
        return request with
        {
            Features = features,
            LoadingGraphicsRecord = level.LoadingGraphicsRecord,
            PreloadableLoadingGraphicsRecord = level.PreloadableLoadingGraphicsRecord,
            NpcStatScale = location.NpcStatScale,
            Chests = location.Chests,
            LocationId = location.Id,
            Title = location.Title,
            Description = location.Description,
            Duration = location.Duration,
            AlarmDuration = location.AlarmDuration,
            SuggestedCombatPower = location.SuggestedCombatPower,
            VehicleEntity = vehicle,
            ObjectiveEntities = [.. objectives.OfType<ObjectiveEntity>()],
        };
    }
}

public sealed record LoadHeistLevelRequest : LoadCityLevelRequest
{
    public FormulaEntity? PenaltyFormula { get; init; }
}

public sealed record LoadRaidLevelRequest : LoadCityLevelRequest;

public sealed record LoadRiotLevelRequest : LoadCityLevelRequest;
