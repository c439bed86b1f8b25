using Engine;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Cities;

// TODO: The city only lists its districts so far.
public sealed class City : Component
{
    [Authored] public District[] Districts { get; set; } = [];

    public District? ClaimableDistrict { get; set; }
}
