/*
 * Checks how queued entries become server calls: what is merged, split, repeated or given up, and
 * what each caller is told. Batcher builds one of three kinds and returns its Add method, and Hear
 * makes a callback that notes the answer in _heard. Relay.Rule decides what each call gets back,
 * and Bodies lists what was sent so far. With a single batcher the newest value of a key wins, a
 * combined one adds the values up, and a per key one adds them up too but sends a call for each
 * key.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Core;
using Tarnwick.Server.Core.Batching;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Server;

public sealed class BatcherTests : LinkTest
{
    private readonly ForceNetworkProbe _network = new(online: true);
    private readonly List<string> _heard = [];
    private readonly RequestBatchingFactory _factory;

    public BatcherTests()
    {
        // The base constructor has already signed in with the real server; from here on calls are
        // answered with success unless a test sets another rule.
        _factory = new RequestBatchingFactory(Logger, Rpc, new NetworkMonitor([_network]), Session);
        Relay.Rule = _ => Relay.Answer(200, "{}");
    }

    private string[] Bodies => [.. Relay.Seen.Select(request => request.Body)];

    [Theory]
    [InlineData("single", """{"a":4,"b":2}""")]
    [InlineData("combined", """{"a":5,"b":2}""")]
    [InlineData("per key", "2", "5")]
    public void WhatComesInOneFrameGoesOutTogetherAndEverybodyHearsOfIt(string kind, params string[] bodies)
    {
        var add = Batcher(kind);
        // The game is paused, so the batch has to go out without game time passing.
        Time.Scale = 0;
        add("a", 1, Hear("a1"));
        add("b", 2, Hear("b"));
        add("a", 4, Hear("a2"));
        RunUntil(() => _heard.Count == 3, "all answers");
        Assert.Equal(bodies, Bodies.Order());
        Assert.Equal(["a1 True", "a2 True", "b True"], _heard.Order());

        add("a", 9, Hear("later"));
        RunUntil(() => _heard.Count == 4, "the next call of a paused game");
    }

    [Theory]
    [InlineData("single", """{"a":4}""")]
    [InlineData("combined", """{"a":5}""")]
    [InlineData("per key", "5")]
    public void AFailedEntryJoinsTheOneThatCameMeanwhile(string kind, string second)
    {
        var add = Batcher(kind);
        var first = new TaskCompletionSource<Relay.Reply?>();
        Relay.Rule = _ => first.Task;
        add("a", 1, Hear("older"));
        RunUntil(() => !Relay.Seen.IsEmpty, "the first call");
        add("a", 4, Hear("newer"));
        // The new rule has to be in place before the held call is let go, or the repeated call
        // would get the same 503. The entry with 1 then meets the waiting 4: a single batcher
        // sends 4, the others 5.
        Relay.Rule = _ => Relay.Answer(200, "{}");
        first.SetResult(new Relay.Reply(503, ""));

        RunUntil(() => _heard.Count == 2, "both answers");
        Assert.Equal(second, Bodies[1]);
        Assert.Equal(["older True", "newer True"], _heard);
        Assert.StartsWith("Batch failed call:\n", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void ABacklogIsSplitIntoCallsThatTheServerAccepts()
    {
        var add = Batcher("single");
        // The loop adds one entry more than a call may hold. Each entry adds one comma-separated
        // part to the body, so the parts count the entries.
        for (var i = 0; i <= WireLimits.MostEntries; i++) add($"key{i}", i, Hear("entry"));
        RunUntil(() => _heard.Count > WireLimits.MostEntries, "all answers");
        Assert.Equal([WireLimits.MostEntries, 1], Bodies.Select(body => body.Split(',').Length));
    }

    [Fact]
    public void WhatTheServerTookWithoutGettingItsAnswerThroughCountsOnce()
    {
        // These coins come back, so the server would pay for each as often as it is told.
        var batcher = _factory.CreateSingle<int, PickupNodeCollectResponse>(ServerRpcConstants.PickupNodes.COLLECT, batch =>
            new PickupNodeCollectRequest { Nodes = [.. batch.Keys.Select(key => new PickupNodeCollectRequest.Node { Id = "coins", InstanceId = key })] }, null);
        // The call reaches the server, but a null reply tells the batcher nothing about it. The
        // first coins must therefore be sent again together with the second, and still pay 10 only
        // once.
        Relay.Rule = async request =>
        {
            await request.Forward();
            return null;
        };
        batcher.Add("first", 0, Hear("first"));
        RunUntil(() => TakeErrors().Count > 0, "the call to fail");
        batcher.Add("second", 0, Hear("second"));
        Relay.Rule = Relay.Pass;

        RunUntil(() => _heard.Count == 2, "both answers");
        Assert.Equal(2 * 10, Balance("cur-money"));
    }

    [Fact]
    public void FailuresAreFollowedByLongerPausesUpToALimitAndOfflineNothingIsTried()
    {
        var tries = new List<double>();
        var batcher = _factory.CreateSingle<int, RequestBatcherEmptyResponse>("call", _ =>
        {
            // The body is built for each try, so throwing here notes the time and makes the try
            // fail before anything is sent.
            tries.Add(Time.RealNow);
            throw new InvalidOperationException("no body");
        }, null);
        batcher.Add("a", 1);
        // The 1400 frames cover 140 seconds. The nine pauses add up to 121.5, and a tenth of 30
        // would end only at 151.5. Rounding down to half seconds absorbs the delay of up to a
        // frame.
        Frames(1400, seconds: 0.1f);
        Assert.Equal([0.5, 1, 2, 4, 8, 16, 30, 30, 30], tries.Zip(tries.Skip(1), (one, next) => Math.Floor(2 * (next - one)) / 2));

        tries.Clear();
        _network.Online = false;
        Frames(100, seconds: 1);
        Assert.Empty(tries);
        _network.Online = true;
        // The last pause ran out while offline, so the first frame online has to bring a try.
        Frames(1);
        Assert.Single(tries);
        TakeErrors();
    }

    [Fact]
    public void OneEntryThatTheServerRefusesOrTripsOverHoldsUpNoOther()
    {
        // One bad key spoils the whole call it is in, so the good entry gets through only if the
        // batcher sends it apart from the others. The 400 is final and answers False, while the
        // 500 is tried again later.
        Relay.Rule = request => request.Body.Contains("refused") ? Relay.Answer(400, """{"code":9,"message":"no"}""")
            : request.Body.Contains("trips") ? Relay.Answer(500, """{"code":13,"message":"oh"}""")
            : Relay.Answer(200, "{}");
        var add = Batcher("single");
        foreach (var key in new[] { "refused", "trips", "good" }) add(key, 1, Hear(key));
        RunUntil(() => _heard.Count == 2, "two answers");
        Assert.Equal(["refused False", "good True"], _heard);

        Relay.Rule = _ => Relay.Answer(200, "{}");
        RunUntil(() => _heard.Count == 3, "the server to get over it");
        Assert.Equal(("trips True", """{"trips":1}"""), (_heard[2], Bodies[^1]));
        TakeErrors();
    }

    [Fact]
    public void ALostBatchThatAlwaysFailsHoldsUpNothingNewer()
    {
        var add = Batcher("single");
        Relay.Rule = _ => Task.FromResult<Relay.Reply?>(null);
        add("lost", 1, Hear("lost"));
        RunUntil(() => TakeErrors().Count > 0, "the call to fail");
        Relay.Rule = request => request.Body.Contains("lost") ? Relay.Answer(500, """{"code":13,"message":"oh"}""") : Relay.Answer(200, "{}");
        Seconds(20);
        // The old entry has been failing for a while. The new key must go out without it, while
        // the newer value for the lost key waits and in the end replaces the 1 with 2.
        add("new", 1, Hear("new"));
        add("lost", 2, Hear("newer"));
        Seconds(1);
        Assert.Equal(["new True"], _heard);
        Relay.Rule = _ => Relay.Answer(200, "{}");
        RunUntil(() => _heard.Count == 3, "the other answers");
        Assert.Equal("""{"lost":2}""", Bodies[^1]);
        TakeErrors();
    }

    [Fact]
    public void ARefusalOverTheSocketIsARefusalToo()
    {
        Wait(Socket.ConnectAsync(Core.Session, true, 60, "en", Session));
        _factory.CreatePerKey<int, RequestBatcherEmptyResponse>(ServerRpcConstants.ResourceNodes.UPDATE, 0, Sum, sendUsingSocket: true, null)
            .Add("a", 1, Hear("a"));
        // The rule from the constructor would accept the call, so a False has to come through the
        // socket.
        RunUntil(() => _heard.Count == 1, "the answer");
        Assert.Equal(["a False"], _heard);
        TakeErrors();
    }

    private static void Sum(RequestBatchEntry<int> queued, int more) => queued.Patch(queued.Payload + more);

    private Action<bool> Hear(string who) => accepted => _heard.Add($"{who} {accepted}");

    private Action<string, int, Action<bool>> Batcher(string kind) => kind switch
    {
        "single" => _factory.CreateSingle<int, RequestBatcherEmptyResponse>("call", null, null).Add,
        "combined" => _factory.CreateCombined<int, RequestBatcherEmptyResponse>("call", Sum, null, null).Add,
        _ => _factory.CreatePerKey<int, RequestBatcherEmptyResponse>("call", 0, Sum, false, null).Add,
    };
}
