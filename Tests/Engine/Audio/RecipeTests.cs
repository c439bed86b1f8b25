/*
 * Writes small sound and music recipes as XML, has the content system turn them into audio clips,
 * and checks the resulting samples. The constructor points the build cache at a fresh temporary
 * folder and writes two instruments, Tick and Hum, which the tests' music recipes play. Most tests
 * then read a clip's samples, or what AudioOutput renders, and pass them to Strokes, which turns
 * the sound back into beat numbers. Dispose deletes the temporary folder and puts the shared cache
 * setting back, so the next test starts without rendered clips.
 */
using System;
using System.IO;
using System.Threading;

namespace Engine.Tests.Audio;

public class RecipeTests : ContentTest
{
    /// <summary>
    /// Sample frames in one beat at 100 bpm: 44100 * 60 / 100 = 26460. Strokes divides by it, so
    /// music passed there must be written at 100 bpm.
    /// </summary>
    private const int Beat = 26460;

    /// <summary>
    /// Field initializers run before the constructor body, so this holds the folder in use before
    /// the test replaced it.
    /// </summary>
    private readonly string _cache = BuildCache.Folder;

    public RecipeTests()
    {
        BuildCache.Folder = Directory.CreateTempSubdirectory("cache").FullName;
        Write("Tick.xml", """<SoundRecipe length="0.1" note="A5" loudness="-20"><Knock pitch="A5" fade="0.01" /></SoundRecipe>""");
        Write("Hum.xml", """<SoundRecipe length="1" note="A3"><Tone pitch="A3" fade="2" sustain="1" release="0.5" attack="0.05" /></SoundRecipe>""");
    }

    [Fact]
    public void ASoundIsAsLongAndAsLoudAsWritten()
    {
        var tick = Content.Get<AudioClip>("Tick");
        Assert.Equal((4410, 2, 8820), (tick.SampleCount, tick.Channels, tick.Samples.Length));
        var power = 0.0;
        for (var i = 0; i < 4410; i++) power += Math.Pow(tick.Samples[i] / 32768.0, 2);
        // The mean square of samples scaled to full range, in decibels: a loudness of -20 means a
        // mean square near 0.01.
        Assert.Equal(-20, 10 * Math.Log10(power / 4410), 0.2);
        Assert.Equal(0, tick.Samples[^1]);
    }

    [Fact]
    public void NotesComeOnTheirBeats()
    {
        Write("Music.xml", """<MusicRecipe bpm="100" bars="2"><Track instrument="Tick" room="0" melody="x . x x | A4+A5 - . x!" /></MusicRecipe>""");
        var music = Content.Get<AudioClip>("Music");
        Assert.Equal(Beat * 8, music.SampleCount);
        // The first bar strikes on beats 0, 2 and 3. In the second the chord on beat 4 counts
        // once, the dash holds it through 5, the dot leaves 6 silent, and 7 is struck.
        Assert.Equal([0, 2, 3, 4, 7], Strokes(music.Samples));
        Write("Half.xml", """
            <MusicRecipe like="Music" without="Ticks" bpm="100" bars="1">
              <Track instrument="Tick" room="0" melody=". x . ." />
            </MusicRecipe>
            """);
        // Music has no track called Ticks, so leaving it out must be reported, and as the one
        // error found.
        Assert.Contains("Ticks", Assert.Single(Content.Check()).ToString());
        TakeErrors();
    }

    [Fact]
    public void AHeldNoteSoundsOnThroughTheSeam()
    {
        // At 120 bpm the bar lasts two seconds. Hum starts on the third beat and is held to the
        // very end, so its half-second release has to carry on at the start of the clip.
        Write("Music.xml", """<MusicRecipe bpm="120" bars="1"><Track instrument="Hum" melody=". . A3 -" room="0.5" /></MusicRecipe>""");
        var samples = Content.Get<AudioClip>("Music").Samples;
        var steepest = 0;
        // Samples alternate left and right, so a step of two compares neighbours in one channel.
        // The largest such step is the limit for the jump from the last frame back to the first;
        // anything bigger would be heard as a click.
        for (var i = 2; i < samples.Length; i += 2) steepest = Math.Max(steepest, Math.Abs(samples[i] - samples[i - 2]));
        Assert.True(Math.Abs(samples[^2]) + Math.Abs(samples[^200]) > 500);
        Assert.InRange(Math.Abs(samples[0] - samples[^2]), 0, steepest);
    }

    /// <summary>Pieces of one tempo take each other's place in the middle of a bar, and no beat is lost.</summary>
    [Fact]
    public void MusicChangesOnTheBeat()
    {
        Write("A.xml", """<MusicRecipe bpm="100" bars="1"><Track instrument="Tick" room="0" melody="x x x x" /></MusicRecipe>""");
        Write("B.xml", """<MusicRecipe bpm="100" bars="1"><Track instrument="Tick" room="0" melody="A4 A4 A4 A4" /></MusicRecipe>""");
        var (first, second) = (Play("A"), Play("B"));
        first.PlayAt(0);
        // Two beats in seconds, 1.2 at 44100 frames a second. Positions are counted in frames but
        // the schedule in seconds, hence the division.
        const double Change = 2.0 * Beat / AudioOutput.SampleRate;
        first.EndAt(Change);
        // The second piece enters at its own third beat, where the first one leaves off, so the
        // bar runs on unbroken.
        second.Position = 2 * Beat;
        second.PlayAt(Change);
        var heard = new float[Beat * 8];
        AudioOutput.Render(heard);
        Assert.Equal([0, 1, 2, 3], Strokes(Array.ConvertAll(heard, sample => (short)(sample * 32767))));
        Assert.Equal((false, true), (first.Playing, second.Playing));
    }

    [Fact]
    public void ATrackPlaysOnlyInItsBarsAndStartsItsMelodyInEach()
    {
        Write("Music.xml", """<MusicRecipe bpm="100" bars="4"><Track instrument="Tick" bars="2-3, 4-4" room="0" melody="x . . . | . x . ." /></MusicRecipe>""");
        // Bars 2-3 cover beats 4 to 11: the melody strikes on 4 and, in its second bar, on 8 + 1 =
        // 9. Bar 4 is a range of its own, so the melody starts over and strikes on 12.
        Assert.Equal([4, 9, 12], Strokes(Content.Get<AudioClip>("Music").Samples));
    }

    [Fact]
    public void NothingIsRenderedUntilSomebodyListens()
    {
        Write("Music.xml", """<MusicRecipe bpm="100" bars="1"><Track instrument="Tick" melody="x x x x" /></MusicRecipe>""");
        var source = new SceneObject("Music").Add<AudioSource>();
        var music = source.Clip = Content.Get<AudioClip>("Music");
        music.Preload();
        source.Play();
        FrameLoop.Step(0.1f);
        Assert.True(source.Position > 0, "the music keeps its time in silence");
        Assert.False(SpinWait.SpinUntil(IsCached, 200));

        source.Stop();
        // One stereo frame is enough to count as listening; after it the same Preload call does
        // fill the cache.
        AudioOutput.Render(new float[2]);
        music.Preload();
        Assert.True(SpinWait.SpinUntil(IsCached, TimeSpan.FromSeconds(30)));
        _ = music.Samples;

        static bool IsCached() => Directory.Exists(Path.Combine(BuildCache.Folder, "Music"));
    }

    public override void Dispose()
    {
        // Delete before restoring: the other way round this would remove the real cache folder.
        Directory.Delete(BuildCache.Folder, true);
        BuildCache.Folder = _cache;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private static AudioSource Play(string music)
    {
        var source = new SceneObject(music).Add<AudioSource>();
        (source.Clip, source.Loop) = (Content.Get<AudioClip>(music), true);
        // Reading the samples here has the clip ready before the caller schedules it to the beat.
        _ = source.Clip.Samples;
        return source;
    }

    /// <summary>The beats on which something starts; anything off them is a fault.</summary>
    private static int[] Strokes(short[] samples)
    {
        var strokes = new System.Collections.Generic.List<int>();
        // Starts as if a whole beat of silence had passed, so that a sound on frame 0 counts as a
        // stroke.
        var quiet = Beat;
        for (var i = 0; i < samples.Length / 2; i++)
        {
            // Looks at the left channel. The cast matters: Math.Abs on the short -32768 would
            // throw.
            if (Math.Abs((int)samples[i * 2]) < 50)
            {
                quiet++;
                continue;
            }
            // A wave passes through zero many times within one sound, so a new stroke needs more
            // than 4000 quiet frames, about 0.09 seconds, before it. It may begin up to 40 frames
            // after its beat.
            if (quiet > 4000)
            {
                Assert.InRange(i % Beat, 0, 40);
                strokes.Add(i / Beat);
            }
            quiet = 0;
        }
        return [.. strokes];
    }
}
