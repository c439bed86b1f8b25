using Engine;
using Tarnwick.Ads;
using Tarnwick.Core;
using Context = Tarnwick.Audio.AudioStateService.Context;
using State = Tarnwick.Audio.AudioStateService.State;

namespace Tarnwick.Audio;

/// <summary>The entry to all sound of the game scene. It applies the player's volumes, and silences the world during pauses and adverts.</summary>
[Order(1)] // The playback groups start first.
public sealed class AudioManager : Component
{
    private AdsManager _ads = null!;
    private GameManager _gameManager = null!;
    private AudioStateService _audioState = null!;

    [Authored(Required = true)] private AudioMixer mixer = null!;

    [Authored(Required = true)] public GameplayPlayback GameSound { get; private set; } = null!;
    [Authored(Required = true)] public MusicPlayback Music { get; private set; } = null!;
    [Authored(Required = true)] public WorldSoundPlayback WorldSound { get; private set; } = null!;

    public bool SoundMuted => AudioPreferences.SoundMuted;
    public bool MusicMuted => AudioPreferences.MusicMuted;
    public float SoundVolume => AudioPreferences.SoundVolume;
    public float MusicVolume => AudioPreferences.MusicVolume;

    public void Construct(AdsManager ads, GameManager gameManager, AudioStateService audioState) =>
        (_ads, _gameManager, _audioState) = (ads, gameManager, audioState);

    public void MuteSound(bool mute)
    {
        SetSoundVolume(mute ? 0 : SoundVolume, save: false);
        AudioPreferences.SoundMuted = mute;
    }

    public void MuteMusic(bool mute)
    {
        SetMusicVolume(mute ? 0 : MusicVolume, save: false);
        AudioPreferences.MusicMuted = mute;
    }

    /// <summary>The volume, from 0 to 1, is heard at once, even while sounds are muted.</summary>
    public void SetSoundVolume(float volume, bool save)
    {
        SetExposedParameter(AudioUtility.UiVolumeParam, AudioUtility.LinearToDB(volume));
        SetExposedParameter(AudioUtility.SoundVolumeParam, AudioUtility.LinearToDB(volume));
        if (save) AudioPreferences.SoundVolume = volume;
    }

    /// <summary>The volume, from 0 to 1, is heard at once, even while music is muted.</summary>
    public void SetMusicVolume(float volume, bool save)
    {
        SetExposedParameter(AudioUtility.MusicVolumeParam, AudioUtility.LinearToDB(volume));
        if (save) AudioPreferences.MusicVolume = volume;
    }

    public void ApplySettings()
    {
        MuteSound(SoundMuted);
        MuteMusic(MusicMuted);
    }

    /// <summary>Silences the world, or gives it back. Music and the interface go on.</summary>
    public void SubMixMute(bool mute) => SetExposedParameter(AudioUtility.SubMixVolumeParam, mute ? AudioUtility.MixerMute : 0);

    /// <summary>Sets a fader of the mixer, in decibels.</summary>
    public void SetExposedParameter(string name, float value) => mixer.Set(name, value);

    public float GetExposedParameter(string name) => mixer.TryGet(name, out var value) ? value : 0;

    protected override void Starting()
    {
        Sound.SetAudioConfiguration();
        AudioOutput.OnConfigurationChanged += OnConfigChanged;
        _audioState.OnStateChange += OnState;
        _ads.OnAdStarted += AdStarted;
        _ads.OnAdEnded += AdEnded;
        _gameManager.OnPause += UpdateSubMix;
        _gameManager.OnResume += GameManagerResume;
        Music.LoadingScreen();
        ApplySettings();
        // The mixer outlives the session, so it may still stand as the last one left it.
        UpdateSubMix();
        WorldSound.SetMixOutside();
    }

    protected override void FocusChanging(bool focused) => AudioListener.Volume = focused ? 1 : 0;

    protected override void PauseChanging(bool paused) => AudioListener.Paused = paused;

    protected override void Destroying()
    {
        AudioOutput.OnConfigurationChanged -= OnConfigChanged;
        _audioState.OnStateChange -= OnState;
        _ads.OnAdStarted -= AdStarted;
        _ads.OnAdEnded -= AdEnded;
        _gameManager.OnPause -= UpdateSubMix;
        _gameManager.OnResume -= GameManagerResume;
        // A session can end while the window is in the background, and nobody would open the listener again.
        OpenListener();
    }

    private static void OpenListener() => (AudioListener.Paused, AudioListener.Volume) = (false, 1);

    private void OnConfigChanged(bool deviceWasChanged)
    {
        Music.OnReset();
        WorldSound.OnReset();
        ApplySettings();
    }

    private void OnState(State state) => UpdateSubMix();

    private void UpdateSubMix() => SubMixMute(_audioState.CurrentState > State.OnFoot || _gameManager.State == GameManager.GameState.Paused);

    private void GameManagerResume()
    {
        UpdateSubMix();
        if (App.Focused && !App.Paused) OpenListener();
    }

    private void AdStarted()
    {
        WorldSound.Interupt();
        _audioState.SetContext(Context.Cutscene);
    }

    private void AdEnded()
    {
        // Writing the configuration raises its change event, which brings the world's loops back.
        Sound.SetAudioConfiguration();
        // The advert's reward may have started a run, which has set its own context by now.
        if (_audioState.CurrentContext == Context.Cutscene) _audioState.RevertToPrevious();
    }
}
