using System.Collections.Generic;
using Corvane.Traits.Formulas;
using Tarnwick.Server.Worlds;

namespace Tarnwick.Worlds;

/// <summary>The rules of runs and missions, and the definitions of the cities.</summary>
public sealed class WorldConfig(WorldConfigPayload payload)
{
    private readonly Dictionary<string, CityDefinition> _cities = new(payload.Cities);

    public HeistConfig Heist { get; } =
        new((int)payload.Heist.Duration, (int)payload.Heist.AlarmDuration, new FormulaEntity("penalty_formula", payload.Heist.PenaltyFormula));

    public RiotConfig Riot { get; } = new((int)payload.Riot.Duration, (int)payload.Riot.AlarmDuration);

    public MissionConfig Mission { get; } = new(payload.Mission.MaxActive);

    public bool TryGet(string cityId, out CityDefinition city) => _cities.TryGetValue(cityId, out city);
}

/// <summary>Raids use the same durations, which are in seconds.</summary>
public sealed record HeistConfig(int Duration, int AlarmDuration, FormulaEntity PenaltyFormula);

public sealed record RiotConfig(int Duration, int AlarmDuration);

/// <param name="MaxActive">How many missions may run at once without the extra slot.</param>
public sealed record MissionConfig(int MaxActive);
