/*
 * Checks the timer, inventory and notification systems against a local server that can be stopped
 * or have its clock moved, reached through a relay. A test sets Relay.Rule to answer in the
 * server's place, to hold a reply back or to pass requests on, then drives the asynchronous calls
 * with Wait or RunUntil. A rule stays in force until it is replaced, so a test that needs the
 * server again puts Relay.Pass back. Afterwards the test compares the system's state, its events
 * and the errors that TakeErrors hands over.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Timers;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Transport;
using Utility.Exceptions;

namespace Tarnwick.Tests.Server;

/// <summary>The systems that keep timers and items, and what all systems share.</summary>
public sealed class SystemTests : LinkTest
{
    private static readonly StartTimerRequest Booster = new() { Id = "PlayerBooster_Timer", System = "PlayerBooster", Duration = 180 };
    private readonly TimerSystem _timers;

    public SystemTests() => _timers = new TimerSystem(new TimerUpdateWatcher([]), Logger, Rpc);

    [Fact]
    public void AFailedCallIsLoggedAndNamedAndOnlyAServerThatCannotBeReachedIsAnnounced()
    {
        const string tag = "[TimerSystem] tarnwick/v1/timer_list";
        var announced = 0;
        Rpc.OnServerConnectionFailure += () => announced++;
        // The token is cancelled before the call begins. The caller must get the cancellation
        // itself and not an RpcException, and nothing may be logged, or the first round below
        // would find two errors instead of one.
        Assert.ThrowsAny<OperationCanceledException>(() => Wait(_timers.RefreshAsync(new CancellationToken(true))));
        // The cases are an error status, a success with an empty body and a success with JSON that
        // breaks off. The caller sees only the tag, and the log gets the tag with the details
        // after it. Each round expects a single error, which relies on TakeErrors removing what it
        // returns.
        foreach (var (status, body) in new[] { (500, "{}"), (200, ""), (200, "{") })
        {
            Relay.Rule = _ => Relay.Answer(status, body);
            Assert.Equal(tag, Assert.Throws<RpcException>(() => Wait(_timers.RefreshAsync(Session))).Message);
            Assert.StartsWith($"{tag}:\n", Assert.Single(TakeErrors()).Message);
        }
        Assert.Equal(0, announced);

        // The last rule would still answer "{" for a stopped server. Only with the relay passing
        // requests on does the call really fail to reach it, which is what raises the
        // announcement.
        Relay.Rule = Relay.Pass;
        Wait(Server.Stop());
        Assert.Throws<RpcException>(() => Wait(_timers.RefreshAsync(Session)));
        Assert.Equal((1, 1), (announced, TakeErrors().Count));
    }

    [Fact]
    public void ATokenThatTheServerTurnsDownIsRenewedAndTheCallGoesThrough()
    {
        var renewals = 0;
        Core.Client.OnSessionUpdated += _ => renewals++;
        // Only the server's clock moves, so the client still believes in its old token and learns
        // of the expiry from the refusal. The balance must arrive all the same, after exactly one
        // renewal.
        Server.Running.Clock.Advance(TimeSpan.FromHours(2));
        Assert.Equal(10, Balance("cur-goldcoin"));
        Assert.Equal(1, renewals);
    }

    [Fact]
    public void ALateListLeavesTheTimersThatCameAfterItWasAskedFor()
    {
        var (answered, release) = (false, new TaskCompletionSource());
        // The reply is fetched from the server first and then held, so it describes the moment
        // before Booster was started. Once it is released it is out of date.
        Relay.Rule = async request =>
        {
            var reply = await request.Forward();
            answered = true;
            await release.Task;
            return reply;
        };
        // "gone" is there before the list is asked for and is unknown to the server, so the list
        // may remove it. Booster and "job" come after the request, so the same list must leave
        // them although it names neither.
        _timers.Update(new Dictionary<string, TimerPayload> { ["gone"] = new() { Id = "gone" } });
        var list = _timers.RefreshAsync(Session);
        RunUntil(() => answered, "the server's list");
        // Without this the start request would be held by the rule too, and Wait would not return,
        // because release is only set further down.
        Relay.Rule = Relay.Pass;
        Wait(_timers.StartAsync(Booster, Session));
        _timers.Update(new Dictionary<string, TimerPayload> { ["job"] = new() { Id = "job" } });
        string[] seenByListener = [];
        // The listener reads the system's own dictionary and not its argument, which shows that
        // the merge is finished before the event is raised.
        _timers.OnUpdated += _ => seenByListener = [.. _timers.Timers.Keys];

        release.SetResult();
        Wait(list);
        Assert.Equivalent(new[] { "job", Booster.Id }, seenByListener, strict: true);
        // This list is asked for after all the changes, so it counts in full: "job", which the
        // server never had, disappears and Booster stays.
        Wait(_timers.RefreshAsync(Session));
        Assert.Equal([Booster.Id], _timers.Timers.Keys);
    }

    [Fact]
    public void AFailingListenerDoesNotSpoilAPaidCompletion()
    {
        Wait(_timers.StartAsync(Booster, Session));
        // The start value 10 lies outside the range checked below, so the test also fails if the
        // wallet event does not come after the other listener has thrown.
        long gold = 10;
        _timers.OnUpdated += _ => throw new InvalidOperationException("faulty view");
        _timers.OnWalletUpdated += wallet => gold = wallet["cur-goldcoin"];
        Wait(_timers.CompleteAsync(new UpdateTimerRequest { Id = Booster.Id }, Session));
        Assert.InRange(gold, 4, 9);
        Assert.Contains("faulty view", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void ChangesAreMergedIntoTheInventoryAndAListReplacesIt()
    {
        var inventory = new InventorySystem(new BackendInventorySystem(Core), new InventoryUpdateWatcher([]), Logger, Rpc);
        Wait(inventory.RefreshAsync(Session));
        var (key, crowbar) = inventory.Items!.Single(item => item.Value.Id == "to-crowbar");
        // A count of 0 removes the crowbar, an unknown key adds the wood, and the two items that
        // are not mentioned stay as they are.
        inventory.Update(
            new Dictionary<string, InventoryItemPayload> { [key] = crowbar with { Count = 0 }, ["res-wood"] = new() { Id = "res-wood", Count = 3 } });
        Assert.Equal(["res-wood", "to-tool", "veh-ventura"], inventory.Items!.Values.Select(item => item.Id).Order());

        // A full list replaces the contents, so the wood that only the client knew vanishes and
        // the crowbar returns. Leaving the configuration out of the request must not clear the one
        // loaded by the first refresh.
        Wait(inventory.RefreshAsync(includeConfig: false, Session));
        Assert.Equal(["to-crowbar", "to-tool", "veh-ventura"], inventory.Items!.Values.Select(item => item.Id).Order());
        Assert.NotNull(inventory.Config);
    }

    [Fact]
    public void StoredNotificationsAreToldOnceInTheirOrderAndDeletedButLettersStay()
    {
        ServerNotification Stored(string id, int code, string time) =>
            new() { Id = id, Code = code, CreateTime = time, Subject = "", Content = "", SenderId = "" };
        Task<Relay.Reply?> Page(string cursor, params ServerNotification[] page) =>
            Relay.Answer(200, JsonSerializer.Serialize(new NotificationListResponse { Notifications = page, Cursor = cursor }, WireJson.Options));
        var live = new TaskCompletionSource<ServerNotification>();
        // The first request has an empty cursor and gets 100 entries, one notification and 99
        // letters, with a cursor that leads on. The second page waits until the live notification
        // has been told and then contains it again, so the service meets it twice. Its empty
        // cursor ends the listing.
        Relay.Rule = async request => await (request.Path switch
        {
            Routes.DeleteNotifications => Relay.Answer(200, "{}"),
            var path when path.EndsWith("cursor=") =>
                Page("more", [Stored("later", 2001, "2"), .. Enumerable.Range(0, 99).Select(i => Stored($"letter{i}", 1000, "0"))]),
            _ => Page("", Stored("earlier", 2000, "1"), await live.Task),
        });
        var told = new List<string>();
        using var notifications = new ServerNotificationService(Logger, Socket, Core, Session);
        notifications.Initialize();
        notifications.OnReceived += notification =>
        {
            told.Add(notification.Code == 9999 ? "live" : notification.Id);
            // The handler also runs for the stored notifications. SetResult would throw on the
            // second of them, while TrySetResult keeps the first one.
            live.TrySetResult(notification);
        };

        Wait(Socket.ConnectAsync(Core.Session, true, 60, "en", Session));
        Wait(Server.Running.AnnounceRestartAsync(TimeSpan.Zero, ""));
        RunUntil(() => Relay.Seen.Any(request => request.Path == Routes.DeleteNotifications), "the deletion");
        // "later" came on the first page but has the higher time, so it is told last. The live one
        // is told once, yet its id is among those deleted because it was stored as well. No letter
        // appears in either list.
        Assert.Equal(["live", "earlier", "later"], told);
        var deleted = JsonSerializer.Deserialize<DeleteNotificationsRequest>(Relay.Seen.Last().Body).Ids;
        Assert.Equivalent(new[] { "earlier", "later", live.Task.Result.Id }, deleted, strict: true);
    }
}
