using System;
using Corvane.Traits.Formulas;
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;

namespace Tarnwick.Levels;

// TODO: The requests for heists, raids and riots lack their own fields, and nothing sends them yet.
/// <summary>Loads a level for a run against the clock. Nothing in the game asks for one yet.</summary>
public abstract record LoadCityLevelRequest : ILoadLevelRequest
{
    public required string Id { get; init; }
    public LevelFeatures Features { get; init; }
    public required AssetReference SceneAssetReference { get; init; }
    public LoadingGraphicsRecord? LoadingGraphicsRecord { get; init; }
    public LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; init; }
    public NpcStatScale NpcStatScale { get; init; } = NpcStatScale.Default;

    /// <summary>In seconds; 0 for a run without a limit.</summary>
    public int Duration { get; init; }

    public int AlarmDuration { get; init; }
    public Action? OnLoadHidden { get; init; }
    public Action? OnLoaded { get; init; }
}

public sealed record LoadHeistLevelRequest : LoadCityLevelRequest
{
    public int SuggestedCombatPower { get; init; }
    public FormulaEntity? PenaltyFormula { get; init; }
}

public sealed record LoadRaidLevelRequest : LoadCityLevelRequest;

public sealed record LoadRiotLevelRequest : LoadCityLevelRequest;
