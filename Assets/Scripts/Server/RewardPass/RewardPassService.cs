using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.RewardPass;

// TODO: Reward passes are not read from the server yet, so none is ever active, and the classes below are empty.
public sealed class RewardPassService : IInitialize
{
    public event Action? OnInitialized;

    public bool Initialized { get; private set; }

    public void Initialize()
    {
        Initialized = true;
        OnInitialized.TryInvoke();
    }

    public IReadOnlyList<T> GetActive<T>() => [];
}

public sealed class RewardPassEntityVehicle;

public sealed class RewardPassEntityBusiness;

public sealed class RewardPassEntityUser;
