using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine;

namespace PlexoraSpace;

/// <summary>Writes one JSON line for each event. A full file becomes the ".old" one, so the two never take more than twice the limit.</summary>
internal sealed class EventFile(string path, long largestSize = 2 << 20)
{
    public const string Name = "events.jsonl";

    private const string Hidden = "(hidden)";

    /// <summary>The context of these events is a token.</summary>
    private static readonly string[] TokenEvents = ["fcm_token", "attribution_start"];

    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private bool _failed;

    /// <summary>These texts are replaced wherever they occur, for example in the message of an exception.</summary>
    public IReadOnlyList<string> Secrets { get; set; } = [];

    public void Append(string session, int sequence, string eventName, string recordJson, string fps)
    {
        var record = JsonNode.Parse(recordJson)!.AsObject();
        var context = TokenEvents.Contains(eventName) ? Hidden : (string?)record["context"];
        // What a reader looks for comes first.
        var line = new JsonObject { ["time"] = $"{WallClock.UtcNow:yyyy-MM-ddTHH:mm:ss.fffZ}", ["event"] = eventName, ["context"] = context };
        if (fps.Length > 0) line["fps"] = fps;
        (line["session"], line["seq"]) = (session, sequence);
        foreach (var (key, value) in record) line.TryAdd(key, value?.DeepClone());
        Write(Secrets.Where(secret => secret.Length > 0).Aggregate(line.ToJsonString(Readable), (text, secret) => text.Replace(secret, Hidden)));
    }

    private void Write(string line)
    {
        try
        {
            if (new FileInfo(path) is { Exists: true } file && file.Length + line.Length >= largestSize)
                File.Move(path, Path.ChangeExtension(path, ".old.jsonl"), overwrite: true);
            File.AppendAllText(path, line + "\n");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // One warning is enough, and an error would be reported as another event.
            if (!_failed) Log.Warning($"[Plexora] {path} can't be written: {failure.Message}");
            _failed = true;
        }
    }
}
