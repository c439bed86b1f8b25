/*
 * Lists why a purchase or the start of the store can fail, and wraps each kind in an exception.
 * The reason is kept as a property besides the message, so callers can branch on it without
 * parsing text.
 */
using System;

namespace Tarnwick.Server.Purchases.Store;

public enum PurchaseFailureReason
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown,
}

public enum InitializationFailureReason
{
    PurchasingUnavailable,
    NoProductsAvailable,
    AppNotKnown,
}

/// <summary>The platform's store ended a purchase without payment.</summary>
public sealed class PurchaseFailureException(PurchaseFailureReason reason) : Exception($"The purchase failed: {reason}")
{
    public PurchaseFailureReason Reason { get; } = reason;
}

public sealed class InitializationFailureException(InitializationFailureReason reason) : Exception($"The store can't be used: {reason}")
{
    public InitializationFailureReason Reason { get; } = reason;
}
