using Corvane.Tickwell;
using Corvane.Utility;

namespace Tarnwick.Worlds.Locations.Riots;

public readonly record struct RiotId(string Value, string DistrictId, string CityId) : ILocationId;

/// <summary>A member that is null leaves its value as it is.</summary>
public readonly record struct RiotPatchRequest(bool? Pending = null, long? CompletedAt = null, bool? Destroyed = null);

/// <summary>A run that must be won before its deadline, or the district is lost. Times are Unix seconds.</summary>
public sealed class RiotLocationEntity(RiotId id, LocationProperties properties, ISatellite satellite) : RunLocationEntity(id, properties)
{
    public required long CreatedAt { get; init; }
    public required long StartedAt { get; init; }
    public required long DeadlineAt { get; init; }

    /// <summary>It follows the server's time, not the clock of the device.</summary>
    public bool Overdue => satellite.Time >= (DeadlineAt + 1).FromUnixTimestamp();

    public void Patch(RiotPatchRequest request)
    {
        Pending = request.Pending ?? Pending;
        CompletedAt = request.CompletedAt ?? CompletedAt;
        Destroyed = request.Destroyed ?? Destroyed;
    }
}
