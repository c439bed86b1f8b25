using Tarnwick.Server.Payloads;
using Tarnwick.Server.Purchases.Store;

namespace Tarnwick.Server.Purchases;

/// <summary>What was paid for and what it brought. Something that the player owned already brings nothing new.</summary>
public readonly record struct EconomyPurchaseEventArgs(Product Event, RewardPayload? Acknowledgement);
