/*
 * Holds where the installation came from and keeps it in the preferences between runs. It can't be
 * changed in place: callers replace it with a new record and then call Save.
 */
using Engine;

namespace PlexoraSpace;

/// <summary>The advertising campaign that led to this installation. Every event carries it.</summary>
internal sealed record InstallOrigin(string Source, string Campaign, string Creative, string Tracker, string ExternalDeviceId, string SourceAppId)
{
    /// <summary>
    /// The values are passed by position and are all texts, so a swapped pair would compile
    /// unnoticed. Keep the order of the record's parameters and the same keys as in Save.
    /// </summary>
    public static InstallOrigin Load() => new(
        Preferences.GetText(PlexoraKeys.Source), Preferences.GetText(PlexoraKeys.Campaign), Preferences.GetText(PlexoraKeys.Creative),
        Preferences.GetText(PlexoraKeys.Tracker), Preferences.GetText(PlexoraKeys.ExternalDeviceId), Preferences.GetText(PlexoraKeys.SourceAppId));

    public void Save()
    {
        Preferences.Set(PlexoraKeys.Source, Source);
        Preferences.Set(PlexoraKeys.Campaign, Campaign);
        Preferences.Set(PlexoraKeys.Creative, Creative);
        Preferences.Set(PlexoraKeys.Tracker, Tracker);
        Preferences.Set(PlexoraKeys.ExternalDeviceId, ExternalDeviceId);
        Preferences.Set(PlexoraKeys.SourceAppId, SourceAppId);
        PlexoraSavedSettings.Save();
    }
}
