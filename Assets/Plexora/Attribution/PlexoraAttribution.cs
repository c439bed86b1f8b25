/*
 * Runs once the manager is initialized: it starts the attribution service, waits, and asks for the
 * attribution. If the network differs from the known source, Report sends the raw data, updates
 * the ad timing for the campaign and stores the new origin. The service's device id is fetched
 * alongside and written into the same identity.Origin.
 */
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Asks the attribution service where the installation came from, reports the answer, and lets the campaign choose the ad timing.</summary>
internal sealed class PlexoraAttribution(IAttributionService service, PlexoraIdentity identity, PlexoraRemoteConfig config, PlexoraEvents events)
{
    /// <summary>The service needs a moment after its start before it knows the answer.</summary>
    private const float SecondsBeforeAsking = 5;

    public async Task Run(CancellationToken canceller)
    {
        await Tasks.WaitUntil(() => PlexoraManager.initialized, canceller);
        var token = config.GameSettings.AttributionToken;
        service.AddGlobalParameter("app_version", identity.AppVersion);
        events.Send("attribution_start", token);
        service.Start(token, identity.DeviceId);
        // Not awaited, so a slow or missing device id doesn't hold up the attribution.
        ReadDeviceId(canceller).Forget();

        await Tasks.Delay(SecondsBeforeAsking, canceller, scaled: false);
        if (await service.GetAttribution().Attach(canceller) is not { } attribution)
        {
            Log.Information("[Plexora] No attribution was delivered.");
            return;
        }
        Log.Information($"[Plexora] The attribution's network is {attribution.Network}.");
        // When the network equals the known source, nothing is sent, and the origin and the ad
        // timing stay as they are.
        if (attribution.Network != identity.Origin.Source) Report(attribution);
    }

    private async Task ReadDeviceId(CancellationToken canceller)
    {
        // Only the id is replaced, so an origin that Report has set meanwhile keeps its other
        // values. If the id arrives first, OriginOf carries it over.
        if (await service.GetDeviceId().Attach(canceller) is { Length: > 0 } id) identity.Origin = identity.Origin with { ExternalDeviceId = id };
        else Log.Warning("[Plexora] The attribution service's device id could not be retrieved, because it is absent or empty.");
    }

    private void Report(AttributionData attribution)
    {
        // The order matters: the raw data goes out before the origin is replaced, and the timing
        // tier is sent last because the campaign has to update it first.
        events.Send("conversion_data", RawData(attribution));
        config.UpdateCampaignTimeSettings(attribution.Campaign);
        identity.Origin = OriginOf(attribution);
        identity.Origin.Save();
        events.Send("ads_timing_config", config.AdTimingTier);
    }

    /// <summary>A social network's install referrer knows more than the attribution itself. An unreadable one is ignored.</summary>
    private InstallOrigin OriginOf(AttributionData attribution)
    {
        // The device id comes from the current origin, since the attribution data isn't used for
        // it.
        var origin = new InstallOrigin(
            attribution.Network, attribution.Campaign, attribution.Creative, attribution.TrackerToken, identity.Origin.ExternalDeviceId, attribution.AdGroup);
        var referrer = new SocialInstallReferrerData();
        // Text that isn't a JSON object, such as an empty one, leaves the attribution's own values
        // in place. A readable referrer replaces source, campaign and creative: the platform
        // "instagram" becomes the source as it is, while "unknown" becomes "fb_unknown".
        if (!LenientJson.TryFill(referrer, attribution.InstallReferrer)) return origin;
        return origin with
        {
            Source = referrer.Platform == "unknown" ? "fb_unknown" : referrer.Platform, Campaign = referrer.CampaignGroup, Creative = referrer.AdGroup,
        };
    }

    /// <summary>
    /// A missing cost amount is reported as 0, so the key holds a number in either case.
    /// </summary>
    private string RawData(AttributionData attribution) => new JsonObject
    {
        ["adid"] = identity.Origin.ExternalDeviceId,
        ["network"] = attribution.Network,
        ["adgroup"] = attribution.AdGroup,
        ["campaign"] = attribution.Campaign,
        ["creative"] = attribution.Creative,
        ["clickLabel"] = attribution.ClickLabel,
        ["trackerName"] = attribution.TrackerName,
        ["trackerToken"] = attribution.TrackerToken,
        ["costType"] = attribution.CostType,
        ["costAmount"] = attribution.CostAmount ?? 0,
        ["costCurrency"] = attribution.CostCurrency,
        ["fbInstallReferrer"] = attribution.InstallReferrer,
        ["tryCount"] = 0,
    }.ToJsonString();

    /// <summary>
    /// LenientJson finds these fields by reflection, so they must stay public instance fields. A
    /// key absent from the referrer leaves its field empty.
    /// </summary>
    private sealed class SocialInstallReferrerData
    {
        [JsonKey("fb_install_referrer_publisher_platform")] public string Platform = "";
        [JsonKey("fb_install_referrer_campaign_group_name")] public string CampaignGroup = "";
        [JsonKey("fb_install_referrer_adgroup_name")] public string AdGroup = "";
    }
}
