/*
 * Runs the services from one component that survives scene changes. Init creates it, CreateModules
 * builds the modules, and StartUp then works through consent, advertising id, configuration and
 * session before it sets initialized and reports the start. After that the engine's callbacks
 * count frames and open a new session when the player returns after a long break. The static
 * properties read from the single instance and fall back to defaults while there is none.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Owns the modules of the services and starts them in order. Its object stays until the program ends.</summary>
public sealed class PlexoraManager : Component
{
    public const string plexoraVersion = "27052025";

    private const int NewSessionAfterSeconds = 120;

    /// <summary>
    /// Null until ReportStart creates it, so frames during the start aren't counted.
    /// </summary>
    private PlexoraPing? _ping;
    /// <summary>
    /// The Unix second of the last pause or loss of focus; 0 while there has been none.
    /// </summary>
    private int _timePause;

    /// <summary>Raised with the name and context of every event that is sent.</summary>
    public static event Action<string, string>? OnEvent;

    /// <summary>True once the start has ended, with or without a configuration from the server.</summary>
    public static bool initialized { get; private set; }

    /// <summary>The program's version, or the one that the configuration names.</summary>
    public static string appVersion => instance?.Identity.AppVersion ?? App.Version;

    public static string sessionId => instance?.Identity.SessionId ?? "";

    /// <summary>The services' own name for this installation. No account can be opened with it.</summary>
    public static string deviceId => instance?.Identity.DeviceId ?? "";

    /// <summary>The advertising id; all zeros on a device that has none.</summary>
    public static string deviceIDFA => instance?.Identity.AdvertisingId ?? "";

    public static string device => Device.Model;

    public static string deviceOS => Device.System;

    public static string gameId { get; internal set; } = "";

    public static IRemoteGameConfig? remoteConfig { get; internal set; }

    /// <summary>Null before <see cref="Plexora.Init"/>.</summary>
    internal static PlexoraManager? instance { get; private set; }

    /// <summary>
    /// Rounds to the nearest second, so 1000.6 becomes 1001 and the result can be up to half a
    /// second ahead of the clock.
    /// </summary>
    internal static int CurrentTimestampInSeconds => (int)Math.Round((WallClock.UtcNow - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>
    /// CreateModules sets the properties marked null! right after the component is added; the two
    /// below them exist from the object's creation.
    /// </summary>
    internal PlexoraPlatform Platform { get; private set; } = null!;
    internal PlexoraIdentity Identity { get; private set; } = null!;
    internal PlexoraRemoteConfig Config { get; private set; } = null!;
    internal PlexoraEvents Events { get; private set; } = null!;
    internal PlexoraAds Ads { get; private set; } = null!;
    internal PlexoraConsent Consent { get; private set; } = null!;
    internal PlexoraLocalization Localization { get; } = new();
    internal PlexoraCrossPromo CrossPromo { get; } = new();

    /// <summary>The entry for a provider that delivers an installation's origin as a dictionary. It is stored once the services have started.</summary>
    public static void SendConversionData(IReadOnlyDictionary<string, object> conversionDataDictionary, string conversionData) =>
        instance?.StoreConversionData(conversionDataDictionary, conversionData).Forget();

    /// <summary>True while nobody has told where the installation came from.</summary>
    public static bool CheckSource() => InstallOrigin.Load().Source == "";

    public static bool IsDebuggable() => instance?.Config.Debug == true;

    internal static void Init(PlexoraPlatform? platform)
    {
        // A repeated call keeps the running modules and ignores its platform argument.
        if (instance is not null) return;
        // Taken before the modules are built, so the load time in the app_start event covers their
        // creation and the waits for the platform.
        var started = Stopwatch.GetTimestamp();
        instance = new SceneObject("[Plexora]").KeepAcrossScenes().Add<PlexoraManager>();
        instance.CreateModules(platform ?? new PlexoraPlatform());
        instance.StartUp(started).Forget();
    }

    internal static void RaiseEvent(string name, string context) => OnEvent?.Invoke(name, context);

    /// <summary>
    /// Paired with the removal in Disabling, or enabling the component again would pass each log
    /// line on twice.
    /// </summary>
    protected override void Enabling() => Log.OnLine += PlexoraDebug.LogCallback;

    protected override void Disabling()
    {
        Log.OnLine -= PlexoraDebug.LogCallback;
        PlexoraDebug.Flush();
    }

    protected override void Updating()
    {
        _ping?.CountFrame();
        PlexoraDebug.FlushWhenDue();
    }

    protected override void PauseChanging(bool paused)
    {
        if (paused) _timePause = CurrentTimestampInSeconds;
    }

    protected override void FocusChanging(bool focused)
    {
        if (!focused) _timePause = CurrentTimestampInSeconds;
        // Focus lost at second 1000 and regained at 1119 continues the session; at 1120 the gap is
        // 120 and a new one starts. Without the test for 0, a first focus with no earlier break
        // would count as a gap since 1970.
        if (!focused || !initialized || _timePause == 0 || CurrentTimestampInSeconds - _timePause < NewSessionAfterSeconds) return;
        // Comes before the event, so that app_start already belongs to the new session.
        StartSession();
        Events.Send("app_start");
    }

    /// <summary>
    /// Static members outlive the object, so they are cleared here. With instance null again, a
    /// later Init can start afresh.
    /// </summary>
    protected override void Destroying()
    {
        (OnEvent, initialized, instance) = (null, false, null);
        PlexoraDebug.Reset();
    }

    /// <summary>
    /// The order follows the constructors: Config takes Identity, Events takes both, and Ads takes
    /// Config and Events.
    /// </summary>
    private void CreateModules(PlexoraPlatform platform)
    {
        Platform = platform;
        platform.AppAnalytics.SetUpPushNotifications();
        Identity = new PlexoraIdentity(platform.Library.InstallStore);
        Config = new PlexoraRemoteConfig(Identity, Localization);
        Events = new PlexoraEvents(platform, Identity, Config);
        Ads = new PlexoraAds(this, platform, Config, Events);
        Consent = new PlexoraConsent(platform.Mediation, Localization);
    }

    private async Task StartUp(long started)
    {
        var settings = PlexoraSettings.Current;
        // These two steps are awaited one after the other, so the advertising id is requested only
        // once the dialog has ended, failed or run out of time.
        await RunPlatformStep(Platform.Library.ShowConsentDialog, settings.ConsentTimeout, "The consent dialog");
        await RunPlatformStep(ReadAdvertisingId, settings.AdvertisingIdTimeout, "The look-up of the advertising id");
        Platform.CrashReporter.SetCustomKey("app_init");
        await Config.Load(Lifetime);
        // Not awaited, so the start doesn't wait for the promotion. The same holds for the
        // attribution and the adverts below.
        CrossPromo.Prepare(Config.CrossPromoData, Lifetime).Forget();
        Platform.CrashReporter.SetCustomKey("remote_config_init");
        // Needs the loaded configuration, which may name another version than the program's own.
        Identity.UseVersion(Config.Version);
        StartSession();
        if (Config.GameSettings.AttributionToken.Length > 0) new PlexoraAttribution(Platform.Attribution, Identity, Config, Events).Run(Lifetime).Forget();
        Platform.CrashReporter.SetCustomKey("adjust_init");
        if (Config.GameSettings.SocialAppId.Length > 0) Platform.Library.InitializeSocial();
        Ads.Init().Forget();
        SavedGameConfig.RemoveUnusedFiles();
        initialized = true;
        ReportStart(Stopwatch.GetElapsedTime(started));
    }

    private void ReportStart(TimeSpan loadTime)
    {
        Platform.CrashReporter.SetCustomKey("app_start", Identity.DeviceId);
        Events.Send("app_start", $"{plexoraVersion}; Load time: {(long)loadTime.TotalMilliseconds}ms");
        Platform.CrashReporter.SetCustomKey("app_store", Identity.InstallStore);
        Events.Send(new PlexoraEvent("app_store", Identity.InstallStore) { Batched = false });
        Events.Send("fcm_token", Platform.AppAnalytics.PushToken);
        _ping = new PlexoraPing(Events);
        if (Config.Internals.OfflineTimeEnabled) new PlexoraOfflineManager(Events).Track(Lifetime).Forget();
        Events.Send("ads_timing_config", Config.AdTimingTier);
        // Comes last, so the events held back during the start follow app_start and the other
        // start events.
        Events.SendHeldEvents();
    }

    private async Task StoreConversionData(IReadOnlyDictionary<string, object> data, string report)
    {
        // The origin is read only after this wait, so the new one builds on what the start has
        // left there.
        await Tasks.WaitUntil(() => initialized, Lifetime);
        Events.Send("conversion_data", report);
        var origin = Identity.Origin;
        // Prefers media_source, then af_status, then the old source. With only af_status set to
        // "Organic", the source becomes "Organic" and the campaign stays. A null value counts as
        // missing.
        Identity.Origin = origin with
        {
            Source = (data.GetValueOrDefault("media_source") ?? data.GetValueOrDefault("af_status"))?.ToString() ?? origin.Source,
            Campaign = data.GetValueOrDefault("campaign")?.ToString() ?? origin.Campaign,
        };
        Identity.Origin.Save();
    }

    private void StartSession() => Identity.SessionId = Platform.Library.StartSession(PlexoraSettings.Current.AppToken, gameId);

    /// <summary>
    /// A time-out ends only the wait, not this method, so a late answer still sets the id. Until
    /// then it is all zeros.
    /// </summary>
    private async Task ReadAdvertisingId() => Identity.AdvertisingId = await Platform.Library.DetermineAdvertisingId();

    /// <summary>The game waits for the start, so a step of the platform that fails or hangs is only logged.</summary>
    private async Task RunPlatformStep(Func<Task> step, float timeout, string what)
    {
        try
        {
            // Called inside the try, so a step that throws before it returns a task is caught as
            // well.
            var task = step();
            var deadline = Time.RealNow + timeout;
            if (!task.IsCompleted) await Tasks.WaitUntil(() => task.IsCompleted || Time.RealNow >= deadline, Lifetime);
            // The task is complete here, so the await doesn't wait; it rethrows the step's failure
            // for the catch below.
            if (task.IsCompleted) await task;
            else Log.Warning($"[Plexora] {what} didn't end within {timeout} s");
        }
        catch (Exception failure) when (!Lifetime.IsCancellationRequested)
        {
            Log.Warning($"[Plexora] {what} failed: {failure.Message}");
        }
    }
}
