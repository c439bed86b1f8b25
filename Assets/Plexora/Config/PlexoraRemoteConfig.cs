using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The configuration in force: the built-in defaults, then the saved or shipped document, then the one from the server.</summary>
internal sealed class PlexoraRemoteConfig(PlexoraIdentity identity, PlexoraLocalization localization)
{
    private PlexoraRemoteJSONConfig _document = new();

    public PlexoraGameSettings GameSettings => _document.GameSettings;

    public PlexoraGameInternals Internals => _document.Internals;

    /// <summary>The tiers of the player's country and campaign change it in place.</summary>
    public PlexoraAdsConfig AdsConfig => _document.AdConfig;

    public PlexoraAdsInternals AdsInternals => _document.AdInternals;

    public PlexoraCrossPromoData CrossPromoData => _document.CrossPromo;

    /// <summary>Only a document that was fetched in this run sets it.</summary>
    public string Version { get; private set; } = "";

    public bool Debug { get; private set; }

    public bool MediationDebugger { get; private set; }

    /// <summary>The player is in a region where consent is needed.</summary>
    public bool Gdpr { get; private set; }

    public string Country { get; private set; } = "";

    public string CountryCode { get; private set; } = "";

    /// <summary>The id of the tier that was applied last.</summary>
    public string AdTimingTier { get; private set; } = "default";

    /// <summary>Ends whatever the server does. A failure leaves the values that were loaded before.</summary>
    public async Task Load(CancellationToken canceller)
    {
        LoadLocal();
        if (await Fetch<RemoteConfigResponse>("1st", BuildAddress(), useAuth: true, new(), canceller) is not (var answer, _))
        {
            Log.Warning("Problem with getting 1st remote config.");
            return;
        }
        if (await Fetch("2nd", answer.Url, useAuth: false, NewDocument(), canceller) is not (var document, var text))
        {
            Log.Warning($"Problem with getting 2nd remote config from URL: {answer.Url}");
            return;
        }
        Apply(document);
        (Version, Debug, MediationDebugger, Gdpr) = (document.Version, answer.Debug, answer.MediationDebugger, answer.Gdpr);
        (Country, CountryCode) = (answer.Country, answer.CountryCode);
        if (Country.Length > 0)
            ApplyTier(AdsConfig.AdditionalTimeSettings.Countries.Find(tier => tier.Countries.Contains(Country, StringComparer.OrdinalIgnoreCase)));
        SavedGameConfig.Write(text);
    }

    /// <summary>Applies the first tier that has a keyword which occurs in the campaign's name.</summary>
    public void UpdateCampaignTimeSettings(string campaign)
    {
        var match = AdsConfig.AdditionalTimeSettings.Campaigns
            .Find(tier => tier.Campaigns.Exists(keyword => campaign.Contains(keyword, StringComparison.OrdinalIgnoreCase)));
        if (campaign.Length == 0 || match is null) return;
        ApplyTier(match);
        (AdsConfig.DisableInterstitial, AdsConfig.DisableBanner) = (match.DisableInterstitial, match.DisableBanner);
    }

    /// <summary>A placement without a rule is allowed.</summary>
    public bool Allows(string placement) => _document.AdsPlacements.Find(rule => rule.Placement == placement) is null or { Status: "on" };

    /// <summary>The attribution event for the end of that level; empty if there is none. Entries are written "level:token".</summary>
    public string LevelEndToken(int level) => GameSettings.LevelEndTokens
        .Select(entry => entry.Split(':'))
        .FirstOrDefault(parts => parts.Length == 2 && int.TryParse(parts[0], out var endLevel) && endLevel == level)?[1] ?? "";

    private static PlexoraRemoteJSONConfig NewDocument() => new() { GameConfig = PlexoraManager.remoteConfig };

    private static async Task<(T Value, string Text)?> Fetch<T>(string step, string address, bool useAuth, T target, CancellationToken canceller)
        where T : class
    {
        try
        {
            var text = await PlexoraWeb.GetText(address, useAuth, canceller);
            return LenientJson.TryFill(target, text) ? (target, text) : null;
        }
        catch (HttpRequestException failure)
        {
            // The address is left out, because it holds the game's key and the device's ids.
            Log.Warning($"[REMOTECONFIG] {step} remote config error: {failure.Message}");
            return null;
        }
    }

    private void LoadLocal()
    {
        var document = NewDocument();
        if (SavedGameConfig.Read() is not { Length: > 0 } text || !LenientJson.TryFill(document, text)) return;
        Apply(document);
        (Debug, MediationDebugger) = (document.Debug, document.MediationDebugger);
        if (bool.TryParse(document.Gdpr, out var gdpr)) Gdpr = gdpr;
        else Log.Error($"LoadLocalGameConfig Resources exception: \"{document.Gdpr}\" is neither true nor false.");
    }

    private void Apply(PlexoraRemoteJSONConfig document)
    {
        _document = document;
        localization.Setup(document.Localization, Device.Language);
    }

    private void ApplyTier(AdsTimeTier? tier)
    {
        if (tier is null) return;
        AdsConfig.AfterFirstStart = tier.AfterFirstStart ?? AdsConfig.AfterFirstStart;
        AdsConfig.AfterStart = tier.AfterStart ?? AdsConfig.AfterStart;
        AdsConfig.AfterRewarded = tier.AfterRewarded ?? AdsConfig.AfterRewarded;
        AdsConfig.BetweenInterstitial = tier.BetweenInterstitial ?? AdsConfig.BetweenInterstitial;
        AdTimingTier = tier.Id;
    }

    private string BuildAddress()
    {
        var settings = PlexoraSettings.Current;
        var query = new Dictionary<string, string>
        {
            ["request_id"] = $"{Random.Shared.Next(100_000_000, 900_000_000)}",
            ["device_idfa"] = identity.AdvertisingId,
            ["device_id"] = identity.DeviceId,
            ["bundle_id"] = settings.BundleId,
            ["sdk_version"] = PlexoraManager.plexoraVersion,
            ["init_app_ver"] = identity.FirstInstallVersion,
            ["init_ts"] = $"{identity.FirstInstallTime}",
            ["install_store"] = identity.InstallStore,
        };
        return $"{settings.ConfigServer}/configs/version/{Uri.EscapeDataString(PlexoraManager.gameId)}/{App.Version}?"
            + string.Join('&', query.Select(pair => $"{pair.Key}={Uri.EscapeDataString(pair.Value)}"));
    }

    private sealed class RemoteConfigResponse
    {
        public bool Debug;
        public bool MediationDebugger;
        public bool Gdpr;
        public string Country = "";
        public string CountryCode = "";
        public string Url = "";
    }
}
