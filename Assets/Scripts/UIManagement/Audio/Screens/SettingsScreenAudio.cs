/*
 * Open sets a running flag that WhileOpen resets on closing, and Updating moves the meter only
 * while it is set. The quality sound hangs on the same lifetime.
 */
using System;
using Engine;
using Tarnwick.Audio;
using Tarnwick.GameSettings;
using Tarnwick.Utility;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Celebrates the best quality, and moves a level meter with the music while the settings are open.</summary>
public sealed class SettingsScreenAudio : ScreenHook
{
    private const float Smooth = 12;
    private const float RefreshRate = 0.01f;
    private const float Magnify = 2.5f;

    private readonly float[] _samples = new float[AudioSource.OutputLength];
    private AudioManager _audio = null!;
    private QualitySettingsManager _quality = null!;
    private bool _running;
    private float _timer;

    [Authored] private AudioEvent maxG = new();

    /// <summary>The slider with which the player sets the music's volume.</summary>
    [Authored(Required = true)] private Slider musicSlider = null!;

    /// <summary>The slider that serves as the meter.</summary>
    [Authored(Required = true)] private Slider targetSlider = null!;

    public void Construct(AudioManager audio, QualitySettingsManager quality) => (_audio, _quality) = (audio, quality);

    protected override void Open()
    {
        WhileOpen.Add(() => _running = true, () => _running = false);
        WhileOpen.Add(() => _quality.OnQualityChange += OnQualityChange, () => _quality.OnQualityChange -= OnQualityChange);
    }

    protected override void Updating()
    {
        // The timer grows only while running. Frames of 0.004 s refresh on the third, at 0.012;
        // frames longer than 0.01 s refresh each time.
        if (!_running || (_timer += Time.RealDelta) < RefreshRate) return;
        _timer = 0;
        _audio.Music.LastPlayingSource.GetOutput(_samples);
        var sum = 0f;
        // Samples swing around zero, so without the absolute value they would cancel out.
        foreach (var sample in _samples) sum += MathF.Abs(sample);
        var target = musicSlider.Value * Magnify * sum / _samples.Length;
        // A frame of 0.025 s moves the meter 0.3 of the way to the target. The cap at 1 keeps
        // frames longer than 1/12 s from overshooting.
        targetSlider.Value = float.Lerp(targetSlider.Value, target, Math.Min(Time.RealDelta * Smooth, 1));
    }

    private void OnQualityChange()
    {
        if (_quality.CurrentLevel == DeviceInfo.QualityLevel.High) Playback?.PlayAudioEvent(maxG);
    }
}
