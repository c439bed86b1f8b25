using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds;

// TODO: This invents a district or a heist for any id. It must mirror the server's cities.
public sealed class WorldRepository
{
    private readonly Dictionary<(string City, string District), DistrictEntity> _districts = [];
    private readonly Dictionary<HeistId, HeistLocationEntity> _heists = [];

    public bool TryGet(string cityId, string districtId, [NotNullWhen(true)] out DistrictEntity? district) =>
        _districts.TryGetValue((cityId, districtId), out district) || _districts.TryAdd((cityId, districtId), district = new DistrictEntity());

    public bool TryGet(HeistId id, [NotNullWhen(true)] out HeistLocationEntity? heist) =>
        _heists.TryGetValue(id, out heist) || _heists.TryAdd(id, heist = new HeistLocationEntity());
}
