using System;
using System.Collections.Generic;
using System.Text.Json.Nodes;
using Engine;

namespace PlexoraSpace;

public readonly record struct PlexoraEngineException(string Scene, string Exception, string StackTrace);

/// <summary>Reports exceptions as events, in one batch every five seconds at most. Repeats within a batch count once.</summary>
public static class PlexoraDebug
{
    private const int LongestReport = 9000;
    private const int LargestBatch = 100;
    private const double SecondsBetweenBatches = 5;

    private static readonly List<PlexoraEngineException> Waiting = [];
    private static double _lastBatch;

    public static IReadOnlyList<PlexoraEngineException> Pending => Waiting;

    public static void Report(string exception, string stackTrace)
    {
        var scene = Scenes.Active.Name;
        var room = Math.Max(LongestReport - scene.Length, 0);
        exception = Cut(exception, room);
        var report = new PlexoraEngineException(scene, exception, Cut(stackTrace, room - exception.Length));
        if (Waiting.Count < LargestBatch && !Waiting.Contains(report)) Waiting.Add(report);
    }

    /// <summary>The game's logger reports its errors itself, so only exceptions are taken from the log.</summary>
    internal static void LogCallback(LogLine line)
    {
        if (line.Kind == LogKind.Exception) Report(line.Message, line.Stack);
    }

    internal static void FlushWhenDue()
    {
        if (Waiting.Count > 0 && Time.RealNow - _lastBatch > SecondsBetweenBatches) Flush();
    }

    /// <summary>Reports from before the end of the start keep waiting, because they would be dropped.</summary>
    internal static void Flush()
    {
        if (!PlexoraManager.initialized) return;
        _lastBatch = Time.RealNow;
        var batch = Waiting.ToArray();
        Waiting.Clear();
        foreach (var (scene, exception, stackTrace) in batch)
        {
            try
            {
                Plexora.SendEvent("engine_exception",
                    new JsonObject { ["scene"] = scene, ["exception"] = exception, ["stackTrace"] = stackTrace }.ToJsonString());
            }
            catch (Exception failure)
            {
                Log.Error(failure.Message);
            }
        }
    }

    internal static void Reset()
    {
        Waiting.Clear();
        _lastBatch = 0;
    }

    private static string Cut(string text, int length) => text.Length <= length ? text : text[..length];
}
