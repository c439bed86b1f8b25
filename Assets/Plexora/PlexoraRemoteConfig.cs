/*
 * Fetches a versioned configuration document in two requests and copies its values into a game's
 * configuration object by reflection. Load asks the configuration server where the document is,
 * then downloads it from that address. A failure that isn't the caller's cancellation is logged
 * and gives an empty document, on which Fill changes nothing.
 */
using System;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The configuration document. Without a server everything keeps its built-in value.</summary>
public sealed class PlexoraRemoteConfig
{
    /// <summary>
    /// The limit holds for each request by itself, so the two requests of one load can take about
    /// 20 seconds together.
    /// </summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);
    private static readonly JsonSerializerOptions Fields = new() { IncludeFields = true };

    [JsonPropertyName("version")] public string? Version { get; init; }

    [JsonPropertyName("game_config")] public JsonElement GameConfig { get; init; }

    /// <summary>Asks the server for the document's address, then for the document.</summary>
    public static async Task<PlexoraRemoteConfig> Load(string gameId, string version, CancellationToken canceller)
    {
        var settings = PlexoraSettings.Current;
        using var http = new HttpClient { Timeout = Patience };
        try
        {
            using var ask = new HttpRequestMessage(HttpMethod.Get, $"{settings.ConfigServer}/configs/version/{gameId}/{version}");
            ask.Headers.Authorization = new AuthenticationHeaderValue("Bearer", settings.AppToken);
            using var answer = (await BackgroundWork.Track(http.SendAsync(ask, canceller))).EnsureSuccessStatusCode();
            var found = await answer.Content.ReadFromJsonAsync<Address>(canceller);
            // The bearer token was set on the first request and not on the client, so this one
            // goes out without it. A body of JSON null gives an empty document.
            return await BackgroundWork.Track(http.GetFromJsonAsync<PlexoraRemoteConfig>(found.Url, canceller)) ?? new PlexoraRemoteConfig();
        }
        catch (Exception failure) when (!canceller.IsCancellationRequested)
        {
            // A timeout lands here too, because it cancels the request but not the caller's token.
            Log.Warning($"[REMOTECONFIG] {failure.Message}");
            return new PlexoraRemoteConfig();
        }
    }

    /// <summary>Sets the fields that the document names and leaves the others, and those whose value doesn't fit.</summary>
    public void Fill(IRemoteGameConfig config)
    {
        // A document without game_config leaves the element at its default, whose kind is
        // Undefined, and ends here.
        if (GameConfig.ValueKind != JsonValueKind.Object) return;
        foreach (var field in config.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            try
            {
                // The name must match exactly, including case. A JSON null leaves a reference
                // field as it was, and for a plain number it throws and is logged below.
                if (GameConfig.TryGetProperty(field.Name, out var value) && value.Deserialize(field.FieldType, Fields) is { } read)
                    field.SetValue(config, read);
            }
            catch (JsonException failure)
            {
                Log.Warning($"[REMOTECONFIG] {field.Name}: {failure.Message}");
            }
        }
    }

    private record struct Address([property: JsonPropertyName("url")] string Url);
}
