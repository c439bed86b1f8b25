using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text.Json;
using System.Threading.Tasks;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Workbench;

/// <summary>
/// Stands between game and server, so that a test can see each HTTP request and refuse it, or hold, change or lose its reply.
/// A procedure is named by its id. Each fault lasts until its result is disposed, or else to the end of the test.
/// </summary>
public sealed class Relay
{
    private const int MostSeen = 1000;

    private readonly List<Fault> _faults = [];

    /// <summary>The latest requests, oldest first.</summary>
    public ConcurrentQueue<Request> Seen { get; } = new();

    /// <summary>Answers every request that has no fault. It runs on the game thread, and a null reply breaks the connection.</summary>
    public Func<Request, Task<Reply?>> Rule { get; set; } = Pass;

    public static async Task<Reply?> Pass(Request request) => await request.Forward();

    public static Task<Reply?> Answer(int status, string body = "") => Task.FromResult<Reply?>(new Reply(status, body));

    /// <summary>The bodies of all calls of a procedure so far.</summary>
    public string[] Calls(string procedure) => [.. Seen.Where(request => request.Calls(procedure)).Select(request => request.Body)];

    /// <summary>The game gets a refusal, and the call isn't sent to the server.</summary>
    public IDisposable Refuse(string procedure) => Add(procedure, (_, _) =>
        Answer(400, JsonSerializer.Serialize(new ErrorResponse { Code = ErrorResponse.Refused, Message = "The test refuses this call." }, WireJson.Options)));

    /// <summary>The server acts, but the connection breaks before its reply arrives. The game's own repeats count as calls too.</summary>
    public IDisposable Lose(string procedure, int times = int.MaxValue) => Add(procedure, async (request, _) =>
    {
        var reply = await request.Forward();
        return times-- > 0 ? null : reply;
    });

    /// <summary>The server acts, but its reply waits until the result is disposed.</summary>
    public IDisposable Hold(string procedure) => Add(procedure, async (request, ended) =>
    {
        var reply = await request.Forward();
        await ended;
        return reply;
    });

    internal async Task<HttpResponseMessage> Intercept(HttpRequestMessage message, Func<Task<HttpResponseMessage>> send)
    {
        var body = message.Content is null ? "" : await message.Content.ReadAsStringAsync();
        var request = new Request(message.RequestUri!.OriginalString, body, async () =>
        {
            using var response = await send();
            var number = response.Headers.TryGetValues(Routes.ReplyNumberHeader, out var numbers) ? numbers.Single() : null;
            return new Reply((int)response.StatusCode, await response.Content.ReadAsStringAsync(), number);
        });
        Seen.Enqueue(request);
        if (Seen.Count > MostSeen) Seen.TryDequeue(out _);
        var reply = await (_faults.FindLast(fault => request.Calls(fault.Procedure)) is { } fault ? fault.Answer(request) : Rule(request))
            ?? throw new HttpRequestException(HttpRequestError.ResponseEnded, "The test lost this reply.");
        var answer = new HttpResponseMessage((HttpStatusCode)reply.Status) { Content = new StringContent(reply.Body) };
        if (reply.Number is not null) answer.Headers.Add(Routes.ReplyNumberHeader, reply.Number);
        return answer;
    }

    private Fault Add(string procedure, Func<Request, Task, Task<Reply?>> rule)
    {
        _faults.Add(new Fault(this, procedure, rule));
        return _faults[^1];
    }

    public sealed record Request(string Path, string Body, Func<Task<Reply>> Forward)
    {
        public bool Calls(string procedure) => Path == Routes.Call + procedure;
    }

    /// <param name="Number">The server's <see cref="Routes.ReplyNumberHeader"/>, if it sent one.</param>
    public sealed record Reply(int Status, string Body, string? Number = null);

    private sealed class Fault(Relay relay, string procedure, Func<Request, Task, Task<Reply?>> rule) : IDisposable
    {
        private readonly TaskCompletionSource _ended = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public string Procedure => procedure;

        public Task<Reply?> Answer(Request request) => rule(request, _ended.Task);

        public void Dispose()
        {
            relay._faults.Remove(this);
            _ended.TrySetResult();
        }
    }
}
