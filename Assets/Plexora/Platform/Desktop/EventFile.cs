using System;
using System.Buffers;
using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using Engine;

namespace PlexoraSpace;

/// <summary>Writes one JSON line for each event. A full file becomes the ".old" one, so the two never take more than twice the limit.</summary>
internal sealed class EventFile(string path, long largestSize = 2 << 20)
{
    public const string Name = "events.jsonl";

    private const string Hidden = "(hidden)";

    /// <summary>The context of these events is a token.</summary>
    private static readonly string[] TokenEvents = ["fcm_token", "attribution_start"];

    private static readonly JsonWriterOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly ArrayBufferWriter<byte> _buffer = new();
    private bool _failed;

    /// <summary>These texts are replaced wherever they occur, for example in the message of an exception.</summary>
    public IReadOnlyList<string> Secrets { get; set; } = [];

    public void Append(string session, int sequence, string eventName, string recordJson, string fps)
    {
        using var record = JsonDocument.Parse(recordJson);
        _buffer.ResetWrittenCount();
        using (var json = new Utf8JsonWriter(_buffer, Readable))
        {
            // What a reader looks for comes first.
            json.WriteStartObject();
            json.WriteString("time", WallClock.UtcNow);
            json.WriteString("event", eventName);
            json.WriteString("context", TokenEvents.Contains(eventName) ? Hidden : record.RootElement.GetProperty("context").GetString());
            if (fps.Length > 0) json.WriteString("fps", fps);
            json.WriteString("session", session);
            json.WriteNumber("seq", sequence);
            foreach (var member in record.RootElement.EnumerateObject())
                if (!member.NameEquals("context")) member.WriteTo(json);
            json.WriteEndObject();
        }
        _buffer.Write("\n"u8);
        var line = Encoding.UTF8.GetString(_buffer.WrittenSpan);
        foreach (var secret in Secrets)
            if (secret.Length > 0) line = line.Replace(secret, Hidden);
        Write(line);
    }

    private void Write(string line)
    {
        try
        {
            if (new FileInfo(path) is { Exists: true } file && file.Length + line.Length >= largestSize)
                File.Move(path, Path.ChangeExtension(path, ".old.jsonl"), overwrite: true);
            File.AppendAllText(path, line);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // One warning is enough, and an error would be reported as another event.
            if (!_failed) Log.Warning($"[Plexora] {path} can't be written: {failure.Message}");
            _failed = true;
        }
    }
}
