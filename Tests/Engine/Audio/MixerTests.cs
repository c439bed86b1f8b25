/*
 * Checks the mixer sample by sample: clips are made in code, played through sources, rendered into
 * an array and compared with computed values. Steady gives a constant level that shows gain and
 * silence; Ramp gives samples that equal their own index and so show position. Time passes in two
 * ways: Render asks for an exact number of samples, while Frames runs the engine.
 */
using System;
using System.Numerics;

namespace Engine.Tests.Audio;

/// <summary>Everything is heard by rendering into memory.</summary>
public class MixerTests : EngineTest
{
    private const int Second = AudioOutput.SampleRate;

    /// <summary>
    /// The clip has 3700 samples. In the first case it runs out before the end time; in the others
    /// the end time cuts it, as 1300 - 1000 = 300.
    /// </summary>
    [Theory]
    [InlineData(1000, 5000, 3700)]
    [InlineData(1000, 1300, 300)]
    [InlineData(512, 1024, 512)]
    public void StartsAndEndsOnTheExactSample(int start, int end, int length)
    {
        var source = Source(new AudioClip(Steady(3700)));
        source.PlayAt((double)start / Second);
        source.EndAt((double)end / Second);
        // A source counts as playing from the moment it is scheduled, before it is heard.
        Assert.True(source.Playing);
        var heard = Render(6000);
        Assert.Equal((start, start + length - 1), (Array.FindIndex(heard, s => s != 0), Array.FindLastIndex(heard, s => s != 0)));
        Assert.All(heard[start..(start + length)], sample => Assert.Equal(0.5f, sample));
        Assert.False(source.Playing);
    }

    [Fact]
    public void ALoopHasNoSeamAndKeepsItsPlace()
    {
        var source = Source(new AudioClip(Ramp(1000)));
        source.Loop = true;
        source.Position = 900;
        source.Play();
        var heard = Render(5000);
        // At i = 100 the clip wraps to its sample 0 without a gap.
        for (var i = 0; i < heard.Length; i++) Assert.Equal((900 + i) % 1000 / 32768f, heard[i], 1e-7f);
        Assert.Equal((900 + (int)(AudioOutput.Clock * Second)) % 1000, source.Position);
    }

    [Theory]
    [InlineData(0.5f, 2000)]
    [InlineData(2, 500)]
    public void PitchChangesTheSpeed(float pitch, int length)
    {
        var source = Source(new AudioClip(Ramp(1000)));
        source.Pitch = pitch;
        source.Play();
        var heard = Render(3000);
        Assert.Equal(length - 1, Array.FindLastIndex(heard, s => s != 0));
        // At pitch 2, output sample 400 is clip sample 800; at 0.5 it is 200.
        Assert.Equal(400 * pitch / 32768f, heard[400], 1e-6f);
    }

    [Fact]
    public void NothingClicks()
    {
        var music = new AudioClip(Steady(Second * 2));
        var (first, second) = (Source(music), Source(music));
        first.Play();
        second.Volume = 0;
        second.Play();
        var heard = new float[0];
        // The first 40 blocks fade from one source to the other. The two volumes add up to 1, so
        // the level must stay at 0.5.
        for (var i = 0; i < 60; i++)
        {
            (first.Volume, second.Volume) = (1 - i / 40f, i / 40f);
            if (i == 45) second.Pause();
            if (i == 50) second.Resume();
            if (i == 55) second.Stop();
            heard = [.. heard, .. Render(735)];
        }
        // Pause, resume and stop must ramp: at 0.002 a sample, going from 0.5 to 0 takes at least
        // 250 samples.
        for (var i = 1; i < heard.Length; i++) Assert.Equal(heard[i - 1], heard[i], 0.002f);
        Assert.All(heard[1000..(735 * 40)], sample => Assert.Equal(0.5f, sample, 0.02f));
        // Paused, resumed, stopped. By block 49 the first volume has been set to 1 - 49 / 40,
        // below zero, and must still be silent.
        Assert.Equal((0, 0.5f, 0), (heard[735 * 49], heard[735 * 54], heard[^1]));
    }

    [Fact]
    public void SoundsOfTheWorldFadeWithDistance()
    {
        var clip = new AudioClip(Steady(Second));
        var (near, far) = (Source(clip), Source(clip));
        (near.SpatialBlend, far.SpatialBlend, near.MaxDistance, far.MaxDistance) = (1, 1, 10, 10);
        near.Transform.Position = new Vector3(0, 0, 5);
        far.Transform.Position = new Vector3(0, 0, 10);
        near.Play();
        far.Play();
        Assert.Equal(0, Render(1024)[^1]);
        var ears = new SceneObject("ears").Add<AudioListener>();
        Frames(1);
        // The near source is at half of its MaxDistance and gives half of 0.5; the far one is at
        // the limit and gives nothing.
        Assert.Equal(0.25f, Render(1024)[^1], 0.001f);
        ears.Transform.Position = new Vector3(0, 0, 5);
        Frames(1);
        // Now near is at the ears with 0.5, and far is at half its range with 0.25.
        Assert.Equal(0.75f, Render(1024)[^1], 0.001f);
    }

    [Fact]
    public void GroupsAndTheListenerTurnDown()
    {
        var all = new AudioGroup { Parameter = "all" };
        var music = new AudioGroup { Parameter = "music", Into = all };
        var mixer = new AudioMixer { Groups = [all, music] };
        var source = Source(new AudioClip(Steady(Second)));
        source.Group = music;
        source.Play();
        Assert.Equal(0.5f, Render(1024)[^1]);
        Assert.True(mixer.Set("music", -20) && mixer.Set("all", -20));
        // -20 decibels is a factor of 0.1, and nested groups multiply: 0.5 * 0.1 * 0.1.
        Assert.Equal(0.005f, Render(1024)[^1], 1e-5f);
        mixer.Set("all", -80);
        // -80 counts as full silence, not as a factor of 0.0001.
        Assert.Equal(0, Render(1024)[^1]);
        Assert.False(mixer.Set("nobody", 0) || mixer.TryGet("nobody", out _));
        mixer.Set("all", 0);
        mixer.Set("music", 0);
        AudioListener.Volume = 0.5f;
        Assert.Equal(0.25f, Render(1024)[^1]);
    }

    [Fact]
    public void APausedListenerHoldsTheClock()
    {
        var source = Source(new AudioClip(Steady(Second)));
        source.PlayAt(0.1);
        AudioListener.Paused = true;
        Frames(60);
        Assert.Equal((0, 0), (AudioOutput.Clock, Render(Second)[^1]));
        AudioListener.Paused = false;
        // 0.1 seconds at 44,100 samples a second, counted from the end of the pause.
        Assert.Equal(4410, Array.FindIndex(Render(Second), s => s != 0));
    }

    [Fact]
    public void WithoutACardTheFramesKeepTheTime()
    {
        var source = Source(new AudioClip(Steady(Second / 2)));
        source.Play();
        // The clip lasts 30 frames at 60 a second; 27 and 33 frames lie on either side of its end.
        Frames(27);
        Assert.True(source.Playing);
        Frames(6);
        Assert.False(source.Playing);
        Frames(600);
        Assert.Equal(633 / 60.0, AudioOutput.Clock, 0.012);
    }

    [Fact]
    public void WritingTheConfigurationEndsEverySound()
    {
        var source = Source(new AudioClip(Steady(Second)));
        source.Play();
        var told = 0;
        AudioOutput.OnConfigurationChanged += _ => told++;
        // Assigning the same value still counts as a change.
        AudioOutput.Configuration = AudioOutput.Configuration;
        Assert.Equal((1, false), (told, source.Playing));
    }

    [Fact]
    public void AMeterReadsTheLastSamples()
    {
        var source = Source(new AudioClip(Ramp(5000)));
        source.Play();
        Render(1024);
        var last = new float[256];
        source.GetOutput(last);
        // The last 256 of 1024 samples are 768 to 1023.
        Assert.Equal((768 / 32768f, 1023 / 32768f), (last[0], last[^1]));
    }

    private static AudioSource Source(AudioClip clip)
    {
        var source = new SceneObject("source").Add<AudioSource>();
        source.Clip = clip;
        return source;
    }

    /// <summary>The left channel.</summary>
    private static float[] Render(int count)
    {
        var both = new float[count * 2];
        AudioOutput.Render(both);
        var left = new float[count];
        // The channels alternate, left first.
        for (var i = 0; i < count; i++) left[i] = both[i * 2];
        return left;
    }

    private static short[] Steady(int count)
    {
        var samples = new short[count];
        // 16384 / 32768 is 0.5, the level that the tests expect at full volume.
        Array.Fill(samples, (short)16384);
        return samples;
    }

    private static short[] Ramp(int count)
    {
        var samples = new short[count];
        // Keep count at or below 32,768, or the short wraps to negative values.
        for (var i = 0; i < count; i++) samples[i] = (short)i;
        return samples;
    }
}
