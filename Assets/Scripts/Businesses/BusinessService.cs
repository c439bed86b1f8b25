using System;
using System.Collections.Generic;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Businesses;

public readonly record struct BusinessComponentUpgradedEventArgs(BusinessEntity Business);

public sealed class BusinessStats
{
    public float Power { get; internal set; }
}

// TODO: Building and upgrading are missing. This holds only what the player's power follows.
public sealed class BusinessService(BusinessRepository repository)
{
    public event Action<BusinessEntity>? OnUpgradeCompleted;
    public event Action<BusinessComponentUpgradedEventArgs>? OnComponentUpgraded;

    public IEnumerable<BusinessEntity> GetAll() => repository.Values;

    internal void CompleteUpgrade(BusinessEntity business) => OnUpgradeCompleted.TryInvoke(business);

    internal void UpgradeComponent(BusinessEntity business) => OnComponentUpgraded.TryInvoke(new BusinessComponentUpgradedEventArgs(business));
}
