using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds.Locations;

public readonly record struct HeistId(string Value, string DistrictId, string CityId);

public readonly record struct HeistPatchRequest(bool? Pending = null, long? CompletedAt = null);

// TODO: A heist only knows whether it is completed. Its id, level, cost and pending state are missing.
public sealed class HeistLocationEntity
{
    private long _completedAt;

    public event Action<HeistLocationEntity>? OnPatched;

    public bool Completed => _completedAt > 0;

    public void Patch(HeistPatchRequest request)
    {
        _completedAt = request.CompletedAt ?? _completedAt;
        OnPatched.TryInvoke(this);
    }
}
