/*
 * Runs a small web server on the loopback address that hands requests on to the real server as the
 * current Rule decides. Serve reads a request, wraps it with a Forward function, records it in
 * Seen and asks the rule, which may forward it, alter the reply, answer by itself or return null.
 */
using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Tarnwick.Server.Transport;

namespace Tarnwick.Tests.Server;

/// <summary>Stands between game and server, so that a test can see each request and hold, change or lose its reply.</summary>
public sealed class Relay : IAsyncDisposable
{
    private readonly HttpClient _server;
    private readonly WebApplication _app;

    private Relay(Uri server)
    {
        _server = new HttpClient { BaseAddress = server };
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system pick a free port. Address can name it only once the app has
        // started, which Start sees to.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(IPAddress.Loopback, 0));
        // Requests that a rule still holds back must not delay the shutdown.
        builder.Services.Configure<Microsoft.Extensions.Hosting.HostOptions>(host => host.ShutdownTimeout = TimeSpan.Zero);
        _app = builder.Build();
        _app.Run(Serve);
    }

    public Uri Address => new(_app.Urls.First());

    public ConcurrentQueue<Request> Seen { get; } = new();

    /// <summary>Runs on the web server's threads. No reply breaks the connection.</summary>
    public Func<Request, Task<Reply?>> Rule { get; set; } = Pass;

    /// <summary>
    /// Runs on the thread pool, so a caller that blocks on the task doesn't block the start itself.
    /// </summary>
    public static Task<Relay> Start(Uri server) => Task.Run(async () =>
    {
        var relay = new Relay(server);
        await relay._app.StartAsync();
        return relay;
    });

    public static async Task<Reply?> Pass(Request request) => await request.Forward();

    public static Task<Reply?> Answer(int status, string body = "") => Task.FromResult<Reply?>(new Reply(status, body));

    public async ValueTask DisposeAsync()
    {
        // The app goes first, because requests still being served use the client.
        await Task.Run(() => _app.DisposeAsync().AsTask()).ConfigureAwait(false);
        _server.Dispose();
    }

    private async Task Serve(HttpContext http)
    {
        var (path, body) = (http.Request.Path + http.Request.QueryString, await new StreamReader(http.Request.Body).ReadToEndAsync());
        // A message can be sent only once and is disposed when Serve ends, so a rule may call
        // Forward once at most and has to await it.
        using var onward = new HttpRequestMessage(new HttpMethod(http.Request.Method), path) { Content = new StringContent(body) };
        // Of the game's headers only these three are passed on.
        foreach (var name in new[] { "Authorization", Routes.RequestIdHeader, Routes.ServerKeyHeader })
            onward.Headers.TryAddWithoutValidation(name, http.Request.Headers[name].ToString());
        var request = new Request(path, body, async () =>
        {
            using var response = await _server.SendAsync(onward);
            return new Reply((int)response.StatusCode, await response.Content.ReadAsStringAsync());
        });
        // Read before the request shows up in Seen. A test that waits for it there and then
        // changes Rule can't change how this request is handled.
        var rule = Rule;
        Seen.Enqueue(request);
        if (await rule(request) is { } reply)
        {
            http.Response.StatusCode = reply.Status;
            await http.Response.WriteAsync(reply.Body);
        }
        else http.Abort();
    }

    public sealed record Request(string Path, string Body, Func<Task<Reply>> Forward);

    public sealed record Reply(int Status, string Body);
}
