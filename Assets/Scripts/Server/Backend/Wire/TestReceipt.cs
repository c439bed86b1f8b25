using System;

namespace Tarnwick.Server.Backend;

/// <summary>Receipts of the test store, the only kind that the server can judge: each names its product and is unique.</summary>
public static class TestReceipt
{
    public static string Create(string sku) => $"{Prefix(sku)}{Guid.NewGuid():N}";

    public static bool PaysFor(string receipt, string sku) => receipt.StartsWith(Prefix(sku), StringComparison.Ordinal);

    private static string Prefix(string sku) => $"test:{sku}:";
}
