/*
 * Tests the client's services against a TestServer without running the whole game. The constructor
 * starts the server, signs a device in and builds socket, core system, RPC service and timers on
 * that one client and session. The tests add what they need on top, such as retries, batching or
 * purchasing, and tie it to the token of _session. Dispose cancels that token before it takes the
 * server away, so that this work is told to stop first.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Purchases.Store;
using Tarnwick.Server.Shop;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Constants;
using Utility.Exceptions;

namespace Tarnwick.Tests.Server;

/// <summary>The client's services against a real server on this machine.</summary>
public sealed class ServerLinkTests : GameTest
{
    private static readonly Dictionary<string, string> Variables = new() { ["device_id"] = "test", ["version"] = "1.0.0", ["test_group"] = "" };
    private readonly CancellationTokenSource _session = new();
    /// <summary>
    /// Shared by the retry service, which switches it, and by the monitor that the batching test
    /// hands to its factory.
    /// </summary>
    private readonly ForceNetworkProbe _force = new(online: true);
    private readonly PlexoraLogger _logger = new();
    private readonly TimerSystem _timers;
    private readonly GameServerSocket _socket;
    private readonly BackendCoreSystem _core;
    private readonly RpcService _rpc;
    private readonly TestServer _server = new();

    public ServerLinkTests()
    {
        // Must come first: the address and the key for the client are both read from the running
        // server.
        Wait(_server.Start());
        var client = new GameServerClient("http", _server.Address.Host, _server.Address.Port, ServerKey());
        var session = Wait(client.AuthenticateDevice("test-device", Variables, default));
        _socket = new GameServerSocket(client);
        _core = new BackendCoreSystem(client, session, new ServerProbe(5, 4));
        _rpc = new RpcService(_core, _socket, _logger);
        _timers = new TimerSystem(new TimerUpdateWatcher([]), _logger, _rpc);
    }

    public override void Dispose()
    {
        _session.Cancel();
        Wait(_server.DisposeAsync().AsTask());
        base.Dispose();
    }

    [Fact]
    public void Without_its_server_the_game_is_offline_until_it_answers_again()
    {
        using var retries = new ServerConnectionRetryService(_force, _rpc, _timers, _session.Token);
        retries.Initialize();
        var closed = false;
        _socket.OnClosed += () => closed = true;
        // The socket has to be open before the server stops, or there would be no closing to
        // report.
        Wait(_socket.ConnectAsync(_core.Session, true, 10, "en", default));

        Wait(_server.Stop());
        RunUntil(() => closed, "the socket to close");
        // The refresh is made with the server gone. Its failure names the calling system and the
        // route, and by then the retry service has taken _force offline.
        var failure = WaitForFailure(_timers.RefreshAsync(_session.Token));
        Assert.Equal("[TimerSystem] tarnwick/v1/timer_list", Assert.IsType<RpcException>(failure).Message);
        Assert.False(_force.Online);

        Wait(_server.Start());
        RunUntil(() => _force.Online, "the game to be online again");
        // The only refresh the test itself made has failed, so a time other than zero shows that
        // the timers were loaded during the recovery.
        Assert.NotEqual(0, _timers.CurrentTime);
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void Of_a_refused_batch_only_the_wrong_entry_is_dropped()
    {
        var factory = new RequestBatchingFactory(_logger, _rpc, new NetworkMonitor([_force]), _session.Token);
        var replies = 0;
        // The server takes one timer at a time, so it refuses the body for several.
        var batcher = factory.CreateSingle<StartTimerRequest, UpdateTimerResponse>(
            ServerRpcConstants.Timers.START, batch => batch.Count > 1 ? new { } : batch.Values.Single().Payload, _ => replies++);
        var results = new List<string>();
        // Two entries under one key: both callbacks must hear True, yet replies ends at 1, so a
        // single request has answered both.
        batcher.Add("good", Booster(0), accepted => results.Add($"first {accepted}"));
        batcher.Add("good", Booster(60), accepted => results.Add($"second {accepted}"));
        // The negative duration is refused even when sent alone, so this entry hears False and
        // adds nothing to replies.
        batcher.Add("bad", Booster(-1), accepted => results.Add($"bad {accepted}"));

        RunUntil(() => results.Count == 3, "all entries to be answered");
        Assert.Equal(["first True", "second True", "bad False"], results);
        Assert.Equal(1, replies);
        TakeErrors();
    }

    [Fact]
    public void A_purchase_brings_its_goods_and_nobody_elses()
    {
        var economy = new BackendEconomySystem(_core);
        Wait(economy.InitializeAsync(default));
        var store = new TestStore();
        using var purchasing = new StorePurchasingSystem(economy, new ShopSystem(), store, _logger, _session.Token);
        Wait(purchasing.InitializeAsync());
        // TestStore shows this text in place of a price.
        Assert.Equal("Test", purchasing.GetLocalizedProductPriceById("offer-gold-1"));

        var purchase = purchasing.BuyProductByIdAsync("offer-gold-1");
        // A payment left over from an earlier run is reported in between.
        store.Purchase(store.Products.Single(product => product.Definition.Id == "offer-gold-2"));
        var bought = Wait(purchase);
        // The payment for offer-gold-2 went straight to the store, past the purchasing system. It
        // must not be taken for the answer to the purchase that is waiting.
        Assert.Equal("offer-gold-1", bought.Event.Definition.Id);
        Assert.Equal("100", bought.Acknowledgement!.Value.Currencies["cur-goldcoin"]);

        // This offer isn't sold through the store, so asking for it fails with an exception and
        // doesn't wait for a payment.
        Assert.IsType<ArgumentException>(WaitForFailure(purchasing.BuyProductByIdAsync("offer-money-1")));
    }

    private static StartTimerRequest Booster(int duration) => new() { Id = "PlayerBooster_Timer", System = "PlayerBooster", Duration = duration };

    /// <summary>
    /// Takes the key from the status document of the server itself, so the server must be running.
    /// Uri writes a bare host with a slash at its end, which is trimmed here.
    /// </summary>
    private string ServerKey() => Wait(global::Tarnwick.Core.Server.StatusDocument.Fetch(_server.Address.ToString().TrimEnd('/'), "", default)).Default.Host.Key!;

    /// <summary>
    /// Runs frames until the task ends and returns its exception instead of throwing it. The result
    /// is null when the task succeeded or was cancelled, so IsType on it also fails a test in which
    /// nothing went wrong.
    /// </summary>
    private static Exception? WaitForFailure(Task task)
    {
        RunUntil(() => task.IsCompleted, "the failure");
        return task.Exception?.InnerException;
    }
}
