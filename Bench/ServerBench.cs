using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Threading.Tasks;
using GameServer;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Bench;

/// <summary>Calls that change a player's state, beside what web server and database manage without a game between them.</summary>
internal static class ServerBench
{
    private const int Players = 16;
    private const int Rounds = 15;
    private const string Path = Routes.Call + BackendRpcConstants.Grant;
    private const string Body = """{"currencies":{"cur-money":1}}""";
    private static readonly TimeSpan Round = TimeSpan.FromMilliseconds(200);

    public static void Run() => RunAsync().GetAwaiter().GetResult();

    private static async Task RunAsync()
    {
        var folder = Directory.CreateTempSubdirectory("serverbench-").FullName;
        LocalServer server = null!;
        // Most of it is .NET's web server, which a process loads and puts together once.
        Benches.TimeFirst("start the server", 450, () =>
            server = LocalServer.StartAsync(new ServerSettings { Port = 0, Developer = true, StateFolder = folder }).GetAwaiter().GetResult());
        await using (server)
        {
            var tokens = new List<string>();
            while (tokens.Count < Players) tokens.Add(await SignInAsync(server.Address, $"device-{tokens.Count}"));
            var players = tokens.ConvertAll(token => new PlainCaller(server.Address, Path, token, Body));
            var reply = (await players[0].CallAsync()).ToArray();
            // The wallet is as long in the database as in the reply.
            await using var bare = await BareServer.StartAsync(System.IO.Path.Combine(folder, "bare.db"), reply, reply);
            var visitors = tokens.ConvertAll(token => new PlainCaller(bare.Address, Path, token, Body));

            await RateAsync(players);
            await RateAsync(visitors);
            Benches.Time("a call that changes state", 2, () => players[0].CallAsync().GetAwaiter().GetResult(), runs: 1001);

            // In turns, so that whatever else this machine does falls on both.
            var rounds = new List<(double Game, double Bare)>();
            while (rounds.Count < Rounds) rounds.Add((await RateAsync(players), await RateAsync(visitors)));
            Benches.Rate("calls a second, of a bare endpoint", Median(rounds, r => r.Bare));
            Benches.Rate("calls a second", Median(rounds, r => r.Game));
            Benches.Rate("share of the bare endpoint's", Median(rounds, r => r.Game / r.Bare), 0.6);
            foreach (var caller in players.Concat(visitors)) caller.Dispose();
        }
        Directory.Delete(folder, true);
    }

    private static async Task<string> SignInAsync(Uri address, string device)
    {
        using var http = new HttpClient { BaseAddress = address };
        http.DefaultRequestHeaders.Add(Routes.ServerKeyHeader, "local");
        using var reply = await http.PostAsJsonAsync(Routes.SignInDevice, new SignInRequest { Id = device, Create = true }, WireJson.Options);
        reply.EnsureSuccessStatusCode();
        return (await reply.Content.ReadFromJsonAsync<SessionResponse>(WireJson.Options)).Token;
    }

    /// <summary>Calls a second when all call at once, each as soon as it has its answer.</summary>
    private static async Task<double> RateAsync(List<PlainCaller> callers)
    {
        var start = Stopwatch.GetTimestamp();
        var calls = await Task.WhenAll(callers.Select(caller => Task.Run(async () =>
        {
            var count = 0;
            for (; Stopwatch.GetElapsedTime(start) < Round; count++) await caller.CallAsync();
            return count;
        })));
        return calls.Sum() / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }

    private static double Median<T>(List<T> rounds, Func<T, double> figure) => rounds.Select(figure).Order().ElementAt(rounds.Count / 2);
}
