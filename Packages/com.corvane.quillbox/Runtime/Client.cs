using System;
using System.Collections.Generic;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;
using System.Threading.Tasks;
using Corvane.Quillbox.HelpUrl;
using Corvane.Quillbox.Snapshoter;
using Engine;

namespace Corvane.Quillbox;

/// <summary>Calls the studio's support service. It never throws: a call that fails comes back empty.</summary>
public class Client
{
    private static readonly JsonSerializerOptions JsonOptions = new() { PropertyNameCaseInsensitive = true };

    /// <summary>Holds the connections of all clients, so that one more costs nothing.</summary>
    private static readonly HttpClientHandler Connections = new();

    private readonly HttpClient _httpClient;
    private readonly string _host;
    private readonly AuthenticationHeaderValue _authenticationHeader;

    /// <param name="host">The address that every path of the service is appended to, as it stands.</param>
    /// <param name="apiKey">Sent to the service only.</param>
    public Client(string host, string apiKey) : this(host, apiKey, Connections)
    {
    }

    internal Client(string host, string apiKey, HttpMessageHandler handler)
    {
        _httpClient = new HttpClient(handler, disposeHandler: false);
        _host = host;
        _authenticationHeader = new AuthenticationHeaderValue("Bearer", apiKey);
    }

    /// <summary>Returns null if the service has no answer, and an empty list if it couldn't be reached.</summary>
    public Task<List<Snapshot>?> FetchSnapshots() => Send<List<Snapshot>>(HttpMethod.Get, "/snapshots", null, []);

    /// <summary>Dots alone are no id: no escaping keeps them from leading to another path.</summary>
    public Task<Snapshot> DownloadSnapshot(string id) => id is "." or ".."
        ? Task.FromResult(default(Snapshot))
        : Send<Snapshot>(HttpMethod.Get, "/snapshots/" + Uri.EscapeDataString(id));

    /// <summary>Fetches the content itself, from wherever it lies: the key doesn't go there.</summary>
    public Task<T?> DownloadSnapshot<T>(Snapshot snapshot) =>
        Send<T>(() => new HttpRequestMessage(HttpMethod.Get, snapshot.Location), default);

    public Task<GenerateUrlResponse?> GenerateHelpUrl(HelpUrlPayload payload) =>
        Send<GenerateUrlResponse>(HttpMethod.Post, "/help-requests/generate-url", payload);

    private Task<T?> Send<T>(HttpMethod method, string path, object? payload = null, T? failure = default) => Send(() =>
    {
        var request = new HttpRequestMessage(method, _host + path);
        request.Headers.Authorization = _authenticationHeader;
        if (payload is not null)
            request.Content = new StringContent(JsonSerializer.Serialize(payload), Encoding.UTF8, "application/json");
        return request;
    }, failure);

    /// <summary>The text of a reply; that of a refusal isn't read.</summary>
    private static Task<string> Validate(HttpResponseMessage response) =>
        response.IsSuccessStatusCode ? response.Content.ReadAsStringAsync() : Task.FromResult("");

    private async Task<T?> Send<T>(Func<HttpRequestMessage> create, T? failure)
    {
        try
        {
            using var request = create();
            using var response = await _httpClient.SendAsync(request);
            var text = await Validate(response);
            return text.Length == 0 ? default : JsonSerializer.Deserialize<T>(text, JsonOptions);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return failure;
        }
    }
}
