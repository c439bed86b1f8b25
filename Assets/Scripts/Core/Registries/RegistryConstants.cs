/*
 * Gathers the texts under which settings, sign-in data and a few game flags are stored. Changing a
 * text cuts the game off from values already saved under the old one, so a player would lose that
 * setting or sign-in.
 */
namespace Tarnwick.Core.Registries;

/// <summary>Keys of what is kept on this device.</summary>
public static class RegistryConstants
{
    public const string QUALITY_SETTING = "QualitySetting";
    public const string VIBRATION_SETTING = "VibrationSetting";
    public const string SOUND_MUTED = "SoundMuted";
    public const string SOUND_VOLUME = "SoundVolume";
    public const string MUSIC_MUTED = "MusicMuted";
    public const string MUSIC_VOLUME = "MusicVolume";
    public const string RATE_US_SHOWN = "RateUsShown";
    public const string ACTIVE_SERVER_ID = "ActiveServerId";
    /// <summary>
    /// The sign-in keys share a prefix that the constant names don't show.
    /// </summary>
    public const string AUTH_PROVIDER = "gameserver.authProvider";
    public const string AUTH_TOKEN = "gameserver.authToken";
    public const string REFRESH_TOKEN = "gameserver.refreshToken";
    public const string DEVICE_ID = "gameserver.deviceId";
    public const string NEW_GUEST = "NewGuest";
    public const string UNCLAIMED_RUN = "UnclaimedRun";
}
