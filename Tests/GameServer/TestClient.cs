/*
 * Signs a device in over HTTP and makes calls with the session it gets. SignInAsync is the usual
 * way to an instance. PostAsync, CallAsync, GetAsync and RefusedAsync all go through SendAsync,
 * which adds the headers. CallAsync expects success and RefusedAsync a refusal, while SendAsync
 * and PostAsync hand back the raw response for the caller to judge and dispose.
 */
using System;
using System.Collections.Generic;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Tests;

/// <summary>Speaks to the server as the game does.</summary>
public sealed class TestClient(Uri address, SessionResponse session) : IDisposable
{
    private readonly HttpClient _http = new() { BaseAddress = address };

    public SessionResponse Session => session;

    /// <summary>
    /// Read from the token itself without asking the server. A token that can't be read gives an
    /// empty id.
    /// </summary>
    public string PlayerId => SessionToken.TryRead(session.Token, out var token) ? token.UserId : "";

    public static async Task<TestClient> SignInAsync(Uri address, string device)
    {
        // There is no session yet, so this request carries the server key alone and uses a client
        // of its own.
        using var http = new HttpClient { BaseAddress = address };
        http.DefaultRequestHeaders.Add(Routes.ServerKeyHeader, "local");
        using var reply = await http.PostAsJsonAsync(Routes.SignInDevice, new SignInRequest
        {
            Id = device,
            Create = true,
            Variables = new Dictionary<string, string> { ["device_id"] = device, ["version"] = "1.0.0", ["test_group"] = "" },
        }, WireJson.Options);
        // A failed sign-in throws here, before its body could be taken for a session.
        reply.EnsureSuccessStatusCode();
        return new TestClient(address, await reply.Content.ReadFromJsonAsync<SessionResponse>(WireJson.Options));
    }

    public async Task<HttpResponseMessage> SendAsync(HttpMethod method, string path, string? body = null, string? requestId = null, string? token = null)
    {
        using var request = new HttpRequestMessage(method, path);
        // A token passed in replaces the session's for this one request.
        request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token ?? session.Token);
        request.Headers.Add(Routes.ServerKeyHeader, "local");
        if (requestId != null) request.Headers.Add(Routes.RequestIdHeader, requestId);
        if (body != null) request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        // A server that refuses a huge body hangs up, and its answer would be lost while the body is still being sent.
        request.Headers.ExpectContinue = body?.Length > 100_000;
        // No body, or one of up to 100,000 characters, goes out at once. From 100,001 on the
        // client first waits for the server's go-ahead.
        return await _http.SendAsync(request);
    }

    public Task<HttpResponseMessage> PostAsync(string procedure, string? body = null, string? requestId = null) =>
        SendAsync(HttpMethod.Post, Routes.Call + procedure, body, requestId);

    public async Task<T> CallAsync<T>(string procedure, object? body = null, string? requestId = null)
    {
        // The body is declared as object, so its runtime type is passed along to have its own
        // members written. Null sends no content at all.
        using var reply = await PostAsync(procedure, body == null ? null : JsonSerializer.Serialize(body, body.GetType(), WireJson.Options), requestId);
        var text = await reply.Content.ReadAsStringAsync();
        // Puts the server's answer into the failure, so the test output shows why the call didn't
        // work.
        Assert.True(reply.IsSuccessStatusCode, $"{procedure}: {text}");
        return JsonSerializer.Deserialize<T>(text, WireJson.Options)!;
    }

    public async Task<T> GetAsync<T>(string path)
    {
        using var reply = await SendAsync(HttpMethod.Get, path);
        return (await reply.Content.ReadFromJsonAsync<T>(WireJson.Options))!;
    }

    /// <summary>The server's reason for refusing a call.</summary>
    public async Task<string> RefusedAsync(string procedure, object? body = null)
    {
        using var reply = await PostAsync(procedure, body == null ? null : JsonSerializer.Serialize(body, body.GetType(), WireJson.Options));
        // Only 400 counts as a refusal. A missing session or a crash has another status and fails
        // the test.
        Assert.Equal(400, (int)reply.StatusCode);
        return (await reply.Content.ReadFromJsonAsync<ErrorResponse>(WireJson.Options)).Message;
    }

    public void Dispose() => _http.Dispose();
}
