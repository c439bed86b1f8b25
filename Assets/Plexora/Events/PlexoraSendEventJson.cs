/*
 * Builds one JSON object from the event, the player's identity and the stored preferences, and
 * returns it as a string. The keys are written for every event, with an empty text or 0 where the
 * event has no advert. One static buffer serves all calls, so two calls must not overlap on
 * different threads.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;
using Engine;

namespace PlexoraSpace;

/// <summary>Writes the record that every event carries. The analytics backend relies on these keys.</summary>
internal static class PlexoraSendEventJson
{
    private const int LongestContext = 10000;

    private static readonly ArrayBufferWriter<byte> Buffer = new();

    public static string Write(PlexoraEvent sent, PlexoraIdentity identity)
    {
        // Keeps the buffer's memory but forgets the previous record, which would otherwise stand
        // in front of this one.
        Buffer.ResetWrittenCount();
        using var json = new Utf8JsonWriter(Buffer);
        json.WriteStartObject();
        // Only null falls back to the stored level. An explicit 0, as a ping sends outside a
        // level, is written as 0.
        json.WriteNumber("level", sent.Level ?? Preferences.GetInt(PlexoraKeys.Level));
        json.WriteNumber("stage", sent.Stage ?? Preferences.GetInt(PlexoraKeys.Stage));
        json.WriteString("context", Truncate(sent.Context ?? ""));
        json.WriteString("app_ver", identity.AppVersion);
        json.WriteString("device", PlexoraManager.device);
        json.WriteString("device_id", identity.DeviceId);
        json.WriteString("device_idfa", identity.AdvertisingId);
        json.WriteString("device_os", PlexoraManager.deviceOS);
        json.WriteString("source", identity.Origin.Source);
        json.WriteString("campaign", identity.Origin.Campaign);
        json.WriteString("creative", identity.Origin.Creative);
        json.WriteString("tracker", identity.Origin.Tracker);
        json.WriteString("external_device_id", identity.Origin.ExternalDeviceId);
        json.WriteString("source_app_id", identity.Origin.SourceAppId);
        json.WriteString("placement", sent.Placement);
        json.WriteString("ad_network", sent.Ad?.NetworkName ?? "");
        json.WriteString("network_placement_id", sent.Ad?.NetworkPlacement ?? "");
        json.WriteString("init_app_ver", identity.FirstInstallVersion);
        json.WriteNumber("init_ts", identity.FirstInstallTime);
        json.WriteString("bundle_id", PlexoraSettings.Current.BundleId);
        json.WriteString("sdk_version", PlexoraManager.plexoraVersion);
        json.WriteNumber("play_time", Preferences.GetInt(PlexoraKeys.PlayTime));
        // Networks report -1 when they don't know the revenue.
        json.WriteNumber("revenue", sent.Ad is { Revenue: > -1 } ad ? ad.Revenue : 0);
        json.WriteString("install_store", identity.InstallStore);
        json.WriteBoolean("batch_mode", sent.Batched);
        json.WriteEndObject();
        // The writer holds back bytes until it is flushed, so without this the text read below
        // would be incomplete.
        json.Flush();
        return Encoding.UTF8.GetString(Buffer.WrittenSpan);
    }

    /// <summary>
    /// A context of 10,001 characters keeps its first 10,000 and gains the note, so the result is
    /// longer than the limit. A cut context that held JSON no longer parses, but the record around
    /// it stays valid.
    /// </summary>
    private static string Truncate(string context) =>
        context.Length <= LongestContext ? context : $"{context[..LongestContext]} [Max context length {LongestContext} chars reached]";
}
