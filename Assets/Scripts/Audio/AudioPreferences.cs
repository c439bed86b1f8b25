/*
 * Reads and writes the registry directly and keeps no copy, so a getter sees what was stored last.
 * Mute and volume are separate entries, which lets AudioManager unmute to the saved volume.
 */
using Tarnwick.Core.Registries;

namespace Tarnwick.Audio;

/// <summary>The player's stored volumes and mutes. The <see cref="AudioManager"/> changes them; the sign-in screen obeys them too.</summary>
internal static class AudioPreferences
{
    public static bool SoundMuted
    {
        get => Registry.Equals(RegistryConstants.SOUND_MUTED, true);
        set => Registry.Set(RegistryConstants.SOUND_MUTED, value);
    }

    public static bool MusicMuted
    {
        get => Registry.Equals(RegistryConstants.MUSIC_MUTED, true);
        set => Registry.Set(RegistryConstants.MUSIC_MUTED, value);
    }

    /// <summary>
    /// With nothing stored the volume is 1, which LinearToDB turns into 0 dB, an open fader.
    /// </summary>
    public static float SoundVolume
    {
        get => Registry.TryGet(RegistryConstants.SOUND_VOLUME, out float volume) ? volume : 1;
        set => Registry.Set(RegistryConstants.SOUND_VOLUME, value);
    }

    public static float MusicVolume
    {
        get => Registry.TryGet(RegistryConstants.MUSIC_VOLUME, out float volume) ? volume : 1;
        set => Registry.Set(RegistryConstants.MUSIC_VOLUME, value);
    }
}
