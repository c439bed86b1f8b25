using Tarnwick.Server.Payloads;
using Tarnwick.Server.Purchases.Store;

namespace Tarnwick.Server.Purchases;

/// <summary>What was paid for and what it brought.</summary>
public readonly record struct EconomyPurchaseEventArgs(Product Event, RewardPayload? Acknowledgement)
{
    /// <summary>The player had these goods already, so nothing new was given.</summary>
    public bool Owned => Acknowledgement is null;
}
