using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend;

/// <summary>The wallet and the store as the server keeps them.</summary>
public sealed class BackendEconomySystem(BackendCoreSystem core) : IStartingBackendSystem
{
    public string Name => "BackendEconomySystem";

    public bool IsInitialized { get; private set; }

    /// <summary>Amounts by currency id.</summary>
    public IReadOnlyDictionary<string, long> Wallet { get; private set; } = new Dictionary<string, long>();

    public IReadOnlyList<StoreItem> StoreItems { get; private set; } = [];

    /// <summary>The wallet or the store was read again.</summary>
    public event Action? OnChanged;

    public async Task InitializeAsync(CancellationToken canceller)
    {
        await RefreshAsync(canceller);
        IsInitialized = true;
    }

    public Task RefreshAsync(CancellationToken canceller) => Task.WhenAll(RefreshWalletAsync(canceller), RefreshStoreAsync(canceller));

    public async Task RefreshWalletAsync(CancellationToken canceller)
    {
        var wallet = await core.Call<WalletPayload>(BackendRpcConstants.Wallet, canceller);
        Wallet = wallet.Currencies ?? new Dictionary<string, long>();
        OnChanged.TryInvoke();
    }

    public async Task RefreshStoreAsync(CancellationToken canceller)
    {
        StoreItems = (await core.Call<StoreItemsResponse>(BackendRpcConstants.ListStoreItems, canceller)).Items;
        OnChanged.TryInvoke();
    }

    /// <summary>Buys an item of the store, with a receipt where it costs real money.</summary>
    public async Task<RewardPayload> PurchaseAsync(string itemId, string? receipt, CancellationToken canceller)
    {
        var request = new PurchaseRequest { Id = itemId, Receipt = receipt };
        return (await core.Call<PurchaseRequest, PurchaseResponse>(BackendRpcConstants.Purchase, request, canceller)).Reward;
    }

    /// <summary>Says which item the next payment for that product, or the advert that begins now, is meant for.</summary>
    public Task RegisterPurchaseIntentAsync(string itemId, string sku, CancellationToken canceller) =>
        core.Call<PurchaseIntentRequest, object>(BackendRpcConstants.PurchaseIntent, new PurchaseIntentRequest { Id = itemId, Sku = sku }, canceller);

    public Task GrantAsync(IReadOnlyDictionary<string, long> currencies, IReadOnlyList<IRewardModifier>? modifiers, CancellationToken canceller) =>
        core.Call<GrantCurrenciesRequest, object>(BackendRpcConstants.Grant, new GrantCurrenciesRequest { Currencies = currencies.ToDictionary() }, canceller);
}
