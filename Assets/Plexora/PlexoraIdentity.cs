/*
 * Gathers the values that describe the installation, partly from the preferences and partly from
 * later steps of the start. The constructor migrates old keys, restores saved settings and creates
 * whatever is still missing, in that order. PlexoraManager then fills in the advertising id, calls
 * UseVersion once the configuration has loaded, and sets the session id.
 */
using System;
using Engine;

namespace PlexoraSpace;

/// <summary>What every event says about this installation. Creating it counts the start and restores the saved values.</summary>
internal sealed class PlexoraIdentity
{
    public PlexoraIdentity(string installStore)
    {
        InstallStore = installStore;
        GameStartCount = Preferences.GetInt(PlexoraKeys.GameStartCount) + 1;
        Preferences.Set(PlexoraKeys.GameStartCount, GameStartCount);
        // Must come before the check below, or an installation that has only the old key would get
        // today's time as its first one.
        MigrateLegacyKeys();
        if (!Preferences.Has(PlexoraKeys.FirstInstallTime)) Preferences.Set(PlexoraKeys.FirstInstallTime, PlexoraManager.CurrentTimestampInSeconds);
        FirstInstallTime = Preferences.GetInt(PlexoraKeys.FirstInstallTime);
        FirstInstallVersion = Preferences.GetText(PlexoraKeys.FirstInstallVersion);

        // Runs before the test for an empty device id, so that an id it brings back is kept and
        // not replaced by a new one.
        PlexoraSavedSettings.Restore();
        if (Preferences.GetText(PlexoraKeys.DeviceId).Length == 0)
        {
            Preferences.Set(PlexoraKeys.DeviceId, Guid.NewGuid().ToString());
            PlexoraSavedSettings.Save();
        }
        DeviceId = Preferences.GetText(PlexoraKeys.DeviceId);
        Origin = InstallOrigin.Load();
        Preferences.Save();
    }

    public string DeviceId { get; }

    public string InstallStore { get; }

    public int GameStartCount { get; }

    /// <summary>In Unix seconds.</summary>
    public int FirstInstallTime { get; }

    public string FirstInstallVersion { get; private set; }

    public string AppVersion { get; private set; } = App.Version;

    public string AdvertisingId { get; set; } = Guid.Empty.ToString();

    public string SessionId { get; set; } = "";

    public InstallOrigin Origin { get; set; }

    /// <summary>From here on events carry the current version as the first one too. Only the stored key keeps the real first version.</summary>
    public void UseVersion(string configured)
    {
        // An empty configured version leaves the program's own version in place.
        if (configured.Length > 0) AppVersion = configured;
        FirstInstallVersion = AppVersion;
        if (Preferences.Has(PlexoraKeys.FirstInstallVersion)) return;
        Preferences.Set(PlexoraKeys.FirstInstallVersion, AppVersion);
        Preferences.Save();
    }

    private static void MigrateLegacyKeys()
    {
        const string version = "first_game_install_version";
        const string time = "first_game_install_time";
        // An old value overwrites the new key. Both old keys are then deleted, so later starts
        // find nothing to copy.
        if (Preferences.Has(version)) Preferences.Set(PlexoraKeys.FirstInstallVersion, Preferences.GetText(version));
        if (Preferences.Has(time)) Preferences.Set(PlexoraKeys.FirstInstallTime, Preferences.GetInt(time));
        Preferences.Delete(version);
        Preferences.Delete(time);
    }
}
