using System.Text.Json;
using System.Text.Json.Serialization;
using GameServer.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace GameServer.Http;

/// <summary>The small servers that a published game would have elsewhere: remote configuration, time, and support.</summary>
static class SideRoutes
{
    public const string Support = "/quillbox";
    const string Document = "/configs/document";
    const string Help = "/help";

    const string HelpPage = """
        <!doctype html><html lang="en"><meta charset="utf-8"><title>Help</title>
        <style>body{font:18px/1.6 sans-serif;max-width:34em;margin:4em auto;padding:0 1em;color:#27324d}</style>
        <h1>Help</h1>
        <p>Your game is kept on this computer. Sign in with the same account and everything is still there.</p>
        <p>If the game cannot connect, close it and start it again: it brings its own server along.</p></html>
        """;

    public static void MapSides(this IEndpointRouteBuilder app, Clock clock, RemoteConfigData remote)
    {
        app.MapGet("/configs/version/{game}/{version}", (HttpContext http) => Bodies.WriteAsync(http.Response, new ConfigAddress(http.Address() + Document)));
        app.MapGet(Document, (HttpContext http) => Bodies.WriteAsync(http.Response, remote.Config));
        app.MapGet("/info", (HttpContext http) => Bodies.WriteAsync(http.Response, new ServerTime(clock.Now)));
        app.MapPost(Support + "/api/v1/help-requests/generate-url",
            (HttpContext http) => Bodies.WriteAsync(http.Response, new HelpAddress(http.Address() + Help)));
        app.MapGet(Help, (HttpContext http) =>
        {
            http.Response.ContentType = "text/html; charset=utf-8";
            return http.Response.WriteAsync(HelpPage);
        });
    }

    /// <summary>This server's own address, as the client reached it.</summary>
    public static string Address(this HttpContext http) => $"http://127.0.0.1:{http.Connection.LocalPort}";

    sealed record ConfigAddress([property: JsonPropertyName("url")] string Url)
    {
        [JsonPropertyName("version")] public string Version => "";
        [JsonPropertyName("debug")] public bool Debug => false;
        [JsonPropertyName("mediation_debugger")] public bool MediationDebugger => false;
        [JsonPropertyName("gdpr")] public bool Gdpr => false;
        [JsonPropertyName("country")] public string Country => "";
        [JsonPropertyName("country_code")] public string CountryCode => "";
    }

    sealed record ServerTime([property: JsonPropertyName("ts_int")] long Seconds);

    sealed record HelpAddress([property: JsonPropertyName("url")] string Url);
}

/// <summary>The services SDK's configuration document, sent as it stands.</summary>
[GameData("remote-config")]
sealed class RemoteConfigData : IGameData
{
    static readonly string[] Sections =
    [
        "game_config", "game_settings", "internals", "ad_config", "ad_internals", "ads_placements", "cross_promo", "localization",
        "version", "debug", "mediation_debugger", "gdpr",
    ];

    public JsonElement Config { get; set; }

    public void Check(DataCheck check)
    {
        foreach (var section in Sections)
            check.That(Config.ValueKind == JsonValueKind.Object && Config.TryGetProperty(section, out _), "config", $"{section} is missing.");
    }
}
