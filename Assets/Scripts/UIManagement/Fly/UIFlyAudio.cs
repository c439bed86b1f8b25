using System;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Audio;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Plays a pop when rewards burst out, and a chime for each landing that climbs a scale while the landings go on.</summary>
public sealed class UIFlyAudio : UIAudio
{
    // Sounds that follow each other faster than this would only add up to a loud one.
    private const float ShortestGap = 0.03f;
    private const float StreakGap = 0.6f;

    private double _lastLanding = double.NegativeInfinity;
    private int _streak;

    [Authored(Required = true)] private UIFly fly = null!;
    [Authored(Required = true)] private SoundEventRecord landing = null!;

    /// <summary>The pitch of each landing of a streak, in half tones. The last one is kept.</summary>
    [Authored] private int[] scale = [0];

    protected override void Waking()
    {
        fly.OnBurst += PlayBurst;
        fly.OnLanded += PlayLanding;
    }

    private void PlayBurst() => Playback?.Input(Sounds.InputFeedback.GrantLoot);

    private void PlayLanding()
    {
        var gap = Time.RealNow - _lastLanding;
        if (gap < ShortestGap) return;
        _lastLanding = Time.RealNow;
        _streak = gap > StreakGap ? 0 : Math.Min(_streak + 1, scale.Length - 1);
        Playback?.Play(landing, MathF.Pow(2, scale[_streak] / 12f));
    }
}
