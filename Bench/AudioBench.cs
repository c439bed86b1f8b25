/*
 * Sets up looping voices once, then measures the time and the garbage of rendering a second of
 * sound from them.
 */
using Engine;

namespace Bench;

/// <summary>What the mixer costs, in milliseconds for a second of sound.</summary>
internal static class AudioBench
{
    private const int Voices = 64;

    public static void Run()
    {
        App.Begin();
        var clip = new AudioClip(new short[AudioOutput.SampleRate * 2 * 10], 2);
        for (var i = 0; i < Voices; i++)
        {
            var source = new SceneObject("Source").Add<AudioSource>();
            (source.Clip, source.Loop, source.Pitch) = (clip, true, i % 2 == 0 ? 1 : 1.1f);
            source.Play();
        }
        // Allocated outside the measured calls, so it doesn't count as their garbage.
        var second = new float[AudioOutput.SampleRate * 2];
        Benches.Time($"a second of {Voices} voices, half of them at another pitch", 100, () => AudioOutput.Render(second), 21);
        Benches.Bytes("garbage of that", 0, () => AudioOutput.Render(second), 5);
        App.End();
    }
}
