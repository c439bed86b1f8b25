/*
 * Keeps the configuration of the chapters and the map of completed ones. RefreshAsync replaces
 * both from the server and raises OnUpdated, while CompleteAsync reports one chapter, announces
 * the changed items and wallet, and adds that chapter to the existing map.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Wallet;
using Tarnwick.Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Chapters;

namespace Tarnwick.Server.Chapters;

/// <summary>The chapters of the story, and which of them the player has completed.</summary>
public sealed class ChapterSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem, IItemsUpdateSystem, IWalletUpdateSystem
{
    private readonly RepeatableCalls _completions = new(rpcService);

    public event Action<IReadOnlyDictionary<string, InventoryItemPayload>>? OnItemsUpdated;
    public event Action<IReadOnlyDictionary<string, long>>? OnWalletUpdated;

    /// <summary>Raised after a refresh, but not after a completion.</summary>
    public event Action? OnUpdated;

    public ChapterConfig Config { get; private set; } = new();

    /// <summary>The map holds only completed chapters.</summary>
    public Dictionary<string, ChapterPayload> Chapters { get; private set; } = [];

    public string Name => "ChapterSystem";

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        var reply = await rpcService.SendRequest<ChapterRefreshResponse>(Rpc.LIST, new ListRequest { IncludeConfig = true }, canceller);
        Config = reply.Config ?? Config;
        // A missing map means that no chapter is completed and empties the old one, whereas a
        // missing configuration just above keeps the last.
        Chapters = reply.Chapters ?? [];
        OnUpdated.TryInvoke();
    });

    public Task<RewardPayload> CompleteAsync(ChapterCompleteRequest request, CancellationToken canceller) => this.Guard(logger, Rpc.COMPLETE, async () =>
    {
        var reply = await _completions.Send<ChapterCompleteResponse>(Rpc.COMPLETE, request, canceller);
        reply.Announce(OnItemsUpdated, OnWalletUpdated);
        // The map changes only after the announcement, so code that needs the new chapter should
        // wait for the returned task. Completing the same chapter again overwrites its entry.
        Chapters[reply.Chapter.Id] = reply.Chapter;
        // A reply without a reward gives the empty one, so the caller needs no null check.
        return reply.Reward ?? RewardPayload.Empty;
    });
}
