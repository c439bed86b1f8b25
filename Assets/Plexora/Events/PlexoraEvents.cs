/*
 * Passes events through Send, which checks the switches, has the record written, gives it to the
 * platform's library and then raises it on PlexoraManager. Events from before the end of the start
 * can wait in a queue that SendHeldEvents empties. The level methods also store the current level
 * and stage, which later events without their own values pick up. LevelRunning is what the ping
 * watches to notice that a level started or ended.
 */
using System.Collections.Generic;
using System.Text.Json.Nodes;
using Engine;

namespace PlexoraSpace;

/// <summary>The one path on which events reach the platform's library, and the standard events that the facade offers.</summary>
internal sealed class PlexoraEvents(PlexoraPlatform platform, PlexoraIdentity identity, PlexoraRemoteConfig config)
{
    private readonly Queue<PlexoraEvent> _held = new();
    private bool _loadTimeSent;

    public bool LevelRunning { get; private set; }

    /// <summary>Returns false if the event was dropped: before the end of the start, without a name, or by the remote switch.</summary>
    public bool Send(PlexoraEvent sent)
    {
        if (!PlexoraManager.initialized || string.IsNullOrEmpty(sent.Name) || config.Internals.EventsDisableAll) return false;
        platform.Library.SendEvent(sent.Name, PlexoraSendEventJson.Write(sent, identity), sent.Fps);
        PlexoraManager.RaiseEvent(sent.Name, sent.Context ?? "");
        return true;
    }

    /// <summary>
    /// Drops the result, so callers that need to know whether the event went out use the other
    /// overload.
    /// </summary>
    public void Send(string name, string context = "") => Send(new PlexoraEvent(name, context));

    /// <summary>The game's own events have a remote switch of their own.</summary>
    public void SendCustom(PlexoraEvent sent)
    {
        if (!config.Internals.EventsDisableCustom) Send(sent);
    }

    /// <summary>Holds the event back until the start has ended.</summary>
    public void SendAfterInit(string name, string context = "")
    {
        if (PlexoraManager.initialized) Send(name, context);
        else _held.Enqueue(new PlexoraEvent(name, context));
    }

    /// <summary>
    /// Call it only once PlexoraManager.initialized is true: each event leaves the queue before
    /// Send checks that, so an earlier call would lose them.
    /// </summary>
    public void SendHeldEvents()
    {
        while (_held.TryDequeue(out var held)) Send(held);
    }

    /// <summary>
    /// The event carries its level explicitly, so it doesn't depend on the preference that is
    /// stored after it. LevelRunning changes even if Send drops the event.
    /// </summary>
    public void LevelStart(int level, string context)
    {
        platform.CrashReporter.SetCustomKey("level_start", $"{level}");
        Stage("level_start", level, 0, context);
        Preferences.Set(PlexoraKeys.Level, level);
        PlexoraSavedSettings.Save();
        LevelRunning = true;
    }

    public void LevelComplete(int level, string context)
    {
        Stage("level_complete", level, 0, context);
        LevelRunning = false;
        // Attribution and app analytics are told whether or not the event above was sent, as the
        // result of Send isn't checked here.
        if (config.LevelEndToken(level) is { Length: > 0 } token) platform.Attribution.TrackEvent(token, "level", $"{level}");
        // The default of -1 matches no level, because only levels above 0 are reported.
        if (level > 0 && level == config.GameSettings.ReportedLevelEnd) platform.AppAnalytics.ReportLevelEnd(level);
    }

    public void LevelFail(int level, string context)
    {
        Stage("level_fail", level, 0, context);
        LevelRunning = false;
    }

    public void StageStart(int level, int stage, string context)
    {
        Stage("stage_start", level, stage, context);
        Preferences.Set(PlexoraKeys.Stage, stage);
        PlexoraSavedSettings.Save();
    }

    public void Stage(string name, int level, int stage, string context) => Send(new PlexoraEvent(name, context) { Level = level, Stage = stage });

    public void Currency(string name, long amount, long total, string place) =>
        Send(name, new JsonObject { ["amount"] = amount, ["total"] = total, ["place"] = place }.ToJsonString());

    public void Progression(string name, string world, string stage, int seq, int? duration = null)
    {
        var context = new JsonObject { ["world"] = world, ["stage"] = stage, ["seq"] = seq };
        // Without a duration the key is left out instead of being written as null.
        if (duration is not null) context["duration"] = duration;
        Send(name, context.ToJsonString());
    }

    public void Promo(string name, string appName, string placement) =>
        Send(new PlexoraEvent(name, new JsonObject { ["promo_target_app_name"] = appName }.ToJsonString()) { Placement = placement });

    /// <summary>
    /// Counts as done from the first call, even if Send drops the event, so it belongs after the
    /// end of the start.
    /// </summary>
    public void LogGameLoadTime()
    {
        if (_loadTimeSent) return;
        _loadTimeSent = true;
        var loadTime = PlexoraManager.CurrentTimestampInSeconds - platform.Library.ApplicationStartTimestamp;
        platform.CrashReporter.SetCustomKey("game_start");
        Send("game_start", new JsonObject { ["load_time"] = $"{loadTime}", ["session_nr"] = $"{identity.GameStartCount}" }.ToJsonString());
    }
}
