using System;
using System.IO;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Tasks;
using GameServer.Core;
using Microsoft.Extensions.Logging;

namespace GameServer;

/// <summary>Where the server listens and keeps its state. The file server.json holds them for whoever starts it.</summary>
public sealed record ServerSettings
{
    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; } = 47210;

    /// <summary>Allows grants and purchases without a receipt.</summary>
    public bool Developer { get; init; }

    public string StateFolder { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Tarnwick", "Server");

    public string DataFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "ServerData");

    /// <summary>Where the log goes; null writes none.</summary>
    [JsonIgnore] public Action<ILoggingBuilder>? Logging { get; init; }

    /// <summary>
    /// The device id of the only game that plays here. If a state file doesn't know it, because the game has lost its key or the file
    /// comes from a backup, the device gets the town that was played last. Null where others may sign in too.
    /// </summary>
    [JsonIgnore] public Task<string?>? OnlyDevice { get; init; }

    /// <summary>Tests give the server the same simulated clock as the game.</summary>
    [JsonIgnore] public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>What every new account starts as: the name of a saved game, or its lines. It needs developer mode.</summary>
    public string SavedGame { get; init; } = "";

    /// <summary>New accounts start with all tutorials and cutscenes behind them, so that tests of other features aren't interrupted.</summary>
    [JsonIgnore] public bool SkipLessons { get; init; }

    private static readonly JsonSerializerOptions Options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public static ServerSettings Load(string? path = null)
    {
        path ??= Path.Combine(AppContext.BaseDirectory, "server.json");
        try
        {
            return JsonSerializer.Deserialize<ServerSettings>(File.ReadAllBytes(path), Options) ?? throw new InvalidDataException($"{path} holds no settings.");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException(new DataFile(path).Mistake(e), e);
        }
    }
}
