using System.Text.Json.Nodes;
using Engine;

namespace PlexoraSpace;

/// <summary>Writes the record that every event carries. The analytics backend relies on these keys.</summary>
internal static class PlexoraSendEventJson
{
    private const int LongestContext = 10000;

    public static string Write(PlexoraEvent sent, PlexoraIdentity identity) => new JsonObject
    {
        ["level"] = sent.Level ?? Preferences.GetInt(PlexoraKeys.Level),
        ["stage"] = sent.Stage ?? Preferences.GetInt(PlexoraKeys.Stage),
        ["context"] = Truncate(sent.Context ?? ""),
        ["app_ver"] = identity.AppVersion,
        ["device"] = PlexoraManager.device,
        ["device_id"] = identity.DeviceId,
        ["device_idfa"] = identity.AdvertisingId,
        ["device_os"] = PlexoraManager.deviceOS,
        ["source"] = identity.Origin.Source,
        ["campaign"] = identity.Origin.Campaign,
        ["creative"] = identity.Origin.Creative,
        ["tracker"] = identity.Origin.Tracker,
        ["external_device_id"] = identity.Origin.ExternalDeviceId,
        ["source_app_id"] = identity.Origin.SourceAppId,
        ["placement"] = sent.Placement,
        ["ad_network"] = sent.Ad?.NetworkName ?? "",
        ["network_placement_id"] = sent.Ad?.NetworkPlacement ?? "",
        ["init_app_ver"] = identity.FirstInstallVersion,
        ["init_ts"] = identity.FirstInstallTime,
        ["bundle_id"] = PlexoraSettings.Current.BundleId,
        ["sdk_version"] = PlexoraManager.plexoraVersion,
        ["play_time"] = Preferences.GetInt(PlexoraKeys.PlayTime),
        // Networks report -1 when they don't know the revenue.
        ["revenue"] = sent.Ad is { Revenue: > -1 } ad ? ad.Revenue : 0,
        ["install_store"] = identity.InstallStore,
        ["batch_mode"] = sent.Batched,
    }.ToJsonString();

    private static string Truncate(string context) =>
        context.Length <= LongestContext ? context : $"{context[..LongestContext]} [Max context length {LongestContext} chars reached]";
}
