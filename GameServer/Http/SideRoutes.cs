/*
 * Answers the requests that aren't part of the game's own protocol: the configuration address and
 * document, the server's time, a help link and a few fixed web pages. A client first asks for an
 * address and then follows it, so the URLs handed out are built from the same constants as the
 * routes they lead to. The configuration itself comes from RemoteConfigData, whose Check tests
 * that the expected sections are there.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using GameServer.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace GameServer.Http;

/// <summary>The small servers that a published game would have elsewhere: remote configuration, time, support and a few web pages.</summary>
internal static class SideRoutes
{
    /// <summary>
    /// Public because the server directory builds its support address from it; the route below must
    /// keep the same prefix.
    /// </summary>
    public const string Support = "/quillbox";
    private const string Document = "/configs/document";
    private const string Help = "/help";

    public static void MapSides(this IEndpointRouteBuilder app, Clock clock, RemoteConfigData remote)
    {
        app.MapGet("/configs/version/{game}/{version}", (HttpContext http) => Bodies.WriteAsync(http.Response, new ConfigAddress(http.Address() + Document)));
        app.MapGet(Document, (HttpContext http) => Bodies.WriteAsync(http.Response, remote.Config));
        app.MapGet("/info", (HttpContext http) => Bodies.WriteAsync(http.Response, new ServerTime(clock.Now)));
        app.MapPost(Support + "/api/v1/help-requests/generate-url",
            (HttpContext http) => Bodies.WriteAsync(http.Response, new HelpAddress(http.Address() + Help)));
        app.MapPage(Help, "Help",
            "Your game is kept on this computer. Press PLAY and everything is still there.",
            "If the game cannot connect, close it and start it again: it brings its own server along.");
        app.MapPage("/terms", "Terms of use", "Tarnwick runs on your own computer. Nothing in it costs real money, and nothing in it is worth any.");
        app.MapPage("/privacy", "Privacy policy",
            "Nothing leaves this computer.",
            "The game notes what happens in it in the file events.jsonl of its data folder. You can read or delete that file at any time.");
        app.MapPage("/store/apps/details", "Thank you", "This copy of Tarnwick didn't come from a store, so there is nowhere to leave stars. Tell a friend!");
    }

    /// <summary>This server's own address, as the client reached it.</summary>
    public static string Address(this HttpContext http) => $"http://127.0.0.1:{http.Connection.LocalPort}";

    /// <summary>
    /// Title and paragraphs go into the page as they are, without HTML encoding, so callers must
    /// pass text that is valid as markup.
    /// </summary>
    private static void MapPage(this IEndpointRouteBuilder app, string path, string title, params string[] paragraphs) => app.MapGet(path, (HttpContext http) =>
    {
        // Has to be set before the write, which starts the response and fixes its headers.
        http.Response.ContentType = "text/html; charset=utf-8";
        // With two dollar signs only double braces insert a value, so the single braces of the
        // style sheet stay literal. The separator closes one paragraph and opens the next: "a" and
        // "b" give <p>a</p><p>b</p>.
        return http.Response.WriteAsync($$"""
            <!doctype html><html lang="en"><meta charset="utf-8"><title>{{title}}</title>
            <style>body{font:18px/1.6 sans-serif;max-width:34em;margin:4em auto;padding:0 1em;color:#27324d}</style>
            <h1>{{title}}</h1><p>{{string.Join("</p><p>", paragraphs)}}</p></html>
            """);
    });

    /// <summary>
    /// Only the URL varies; the other properties are constants. The property target puts the JSON
    /// name on the generated property, where the serializer looks for it.
    /// </summary>
    private sealed record ConfigAddress([property: JsonPropertyName("url")] string Url)
    {
        [JsonPropertyName("version")] public string Version => "";
        [JsonPropertyName("debug")] public bool Debug => false;
        [JsonPropertyName("mediation_debugger")] public bool MediationDebugger => false;
        [JsonPropertyName("gdpr")] public bool Gdpr => false;
        [JsonPropertyName("country")] public string Country => "";
        [JsonPropertyName("country_code")] public string CountryCode => "";
    }

    private sealed record ServerTime([property: JsonPropertyName("ts_int")] long Seconds);

    private sealed record HelpAddress([property: JsonPropertyName("url")] string Url);
}

/// <summary>The services SDK's configuration document, sent as it stands.</summary>
[GameData("remote-config")]
internal sealed class RemoteConfigData : IGameData
{
    /// <summary>
    /// Names that must exist at the top level of the document. Adding one here makes data without
    /// it fail the check.
    /// </summary>
    private static readonly string[] Sections =
    [
        "game_config", "game_settings", "internals", "ad_config", "ad_internals", "ads_placements", "cross_promo", "localization",
        "version", "debug", "mediation_debugger", "gdpr",
    ];

    /// <summary>
    /// If the data never set it, this is a default element of kind Undefined, which Check has to
    /// cope with.
    /// </summary>
    public JsonElement Config { get; set; }

    public void Check(DataCheck check)
    {
        // The kind is tested first because TryGetProperty throws on anything but an object. If
        // Config isn't one, the condition is false for all twelve sections. Only presence counts,
        // so a section that is null passes.
        foreach (var section in Sections)
            check.That(Config.ValueKind == JsonValueKind.Object && Config.TryGetProperty(section, out _), "config", $"{section} is missing.");
    }
}
