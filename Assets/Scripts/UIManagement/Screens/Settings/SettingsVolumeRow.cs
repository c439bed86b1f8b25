using Engine;
using Tarnwick.Audio;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>The slider and the mute button of either the sounds or the music.</summary>
public sealed class SettingsVolumeRow : CanvasComponent
{
    /// <summary>A volume up to this one counts as muted.</summary>
    private const float MIN_VOLUME = 0.075f;

    private const float UNMUTE_VOLUME = 0.35f;

    private AudioManager _audio = null!;

    [Authored] private bool music;
    [Authored(Required = true)] private Slider slider = null!;
    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private Sprite mutedIcon = null!;
    [Authored(Required = true)] private Sprite audibleIcon = null!;

    private bool Muted => music ? _audio.MusicMuted : _audio.SoundMuted;

    private float Volume => music ? _audio.MusicVolume : _audio.SoundVolume;

    public void Construct(AudioManager audio) => _audio = audio;

    /// <summary>Muting keeps the stored volume, so that the next press brings it back.</summary>
    [Callable]
    public void OnClickMute()
    {
        if (Muted) Apply(Volume > MIN_VOLUME ? Volume : UNMUTE_VOLUME, save: true);
        else Apply(0, save: false);
    }

    [Callable]
    public void OnValueChanged(float value) => Apply(value > MIN_VOLUME ? value : 0, save: true);

    protected override void Enabling() => Refresh();

    private void Apply(float volume, bool save)
    {
        var mute = volume == 0;
        if (music)
        {
            if (mute != Muted) _audio.MuteMusic(mute);
            _audio.SetMusicVolume(volume, save);
        }
        else
        {
            if (mute != Muted) _audio.MuteSound(mute);
            _audio.SetSoundVolume(volume, save);
        }
        Refresh();
    }

    private void Refresh()
    {
        slider.Set(Muted ? 0 : Volume, notify: false);
        icon.Sprite = Muted ? mutedIcon : audibleIcon;
    }
}
