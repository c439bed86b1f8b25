using System;
using Corvane.Traits.Formulas;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Locations.Heists;

public readonly record struct HeistId(string Value, string DistrictId, string CityId) : ILocationId;

/// <summary>A member that is null leaves its value as it is.</summary>
public readonly record struct HeistPatchRequest(bool? Pending = null, long? CompletedAt = null);

/// <summary>A run that is won once. It opens again when its district is lost to a riot.</summary>
public sealed class HeistLocationEntity(HeistId id, LocationProperties properties) : RunLocationEntity(id, properties)
{
    public event Action<HeistLocationEntity>? OnPatched;

    /// <summary>It computes how much stronger the enemies are from "power" and "suggested_power".</summary>
    public required FormulaEntity PenaltyFormula { get; init; }

    public void Patch(HeistPatchRequest request)
    {
        Pending = request.Pending ?? Pending;
        CompletedAt = request.CompletedAt ?? CompletedAt;
        OnPatched.TryInvoke(this);
    }
}
