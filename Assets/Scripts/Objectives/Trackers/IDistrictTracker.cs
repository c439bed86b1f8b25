using Tarnwick.Worlds.Districts;

namespace Tarnwick.Objectives.Trackers;

/// <summary>The objective's target is in a district, which may be locked again after a lost riot.</summary>
public interface IDistrictTracker : IObjectiveTracker
{
    DistrictEntity? District { get; }
}
