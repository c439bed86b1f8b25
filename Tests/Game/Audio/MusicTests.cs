/*
 * Plays the game in town and compares which clips sound in the music and ambience players, and at
 * which sample positions, after zone changes, context changes and cutscene sequences. Each test
 * changes the state through State, Teleport or the cutscene's trigger and then reads
 * Sounding(Band) or Positions. A check that needs both sides of a crossfade waits for a volume, as
 * a fixed time could miss the overlap.
 */
using System.Linq;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Cutscenes;
using Context = Tarnwick.Audio.AudioStateService.Context;

namespace Tarnwick.Tests.Audio;

public sealed class MusicTests : AudioTest
{
    /// <summary>
    /// Samples in half a second, one beat at 120 bpm.
    /// </summary>
    private const int Beat = AudioOutput.SampleRate / 2;

    private static int[] Positions => [.. Band.Players.Where(player => player.Playing).Select(player => player.Source!.Position)];

    [Fact]
    public void ZonesChangeTheAmbienceAndTheVersionOfTheTuneWithoutLosingItsPlace()
    {
        PlayInTown();
        Assert.Equal(["Town", "Street"], (string[])[.. Sounding(Band), .. Sounding(Audio.WorldSound.Ambience)]);
        // A frame that takes several beats must not throw the clock off.
        Frames(1, seconds: 3);
        Teleport("Places/Lawn");
        // At this volume the new version can be heard while the old one has not yet faded out, so
        // both positions can still be read.
        RunUntil(() => Band.LastPlayer.Source is { Clip.Name: "TownPark", Volume: > 0.3f });
        Assert.Equal(["Town", "TownPark"], Sounding(Band));
        Assert.Equal(Positions[0], Positions[1]);
        Seconds(1);
        Assert.Equal(["TownPark", "Park"], (string[])[.. Sounding(Band), .. Sounding(Audio.WorldSound.Ambience)]);

        // Another piece starts from its top, on a beat of the one before. Changes in quick succession leave nothing behind.
        State.SetContext(Context.City);
        RunUntil(() => Band.LastPlayer.Source!.Volume > 0.3f);
        // Taking the remainder drops whole beats: positions of five beats plus 100 samples and of
        // 100 samples both give 100, which is in step.
        Assert.Equal(Positions[0] % Beat, Positions[1] % Beat);
        Assert.InRange(Band.LastPlayer.Source!.Position, 0, Beat);
        State.SetContext(Context.HeistLevel);
        State.SetContext(Context.City);
        Seconds(1.5f);
        Assert.Equal(["Map"], Sounding(Band));
        Assert.Empty(Sounding(Audio.WorldSound.Ambience));
    }

    [Fact]
    public void ACutscenePlaysItsSequenceAndHandsBackToTheTown()
    {
        Play();
        var trigger = Scenes.All.SelectMany(scene => scene.Roots).Select(root => root.Get<AudioEventTrigger>()).OfType<AudioEventTrigger>().Single();
        trigger.SuspendGameMusic(true);
        Seconds(2);
        Assert.Empty(Sounding(Band));
        trigger.SuspendGameMusic(false);
        Seconds(2);
        Assert.Equal(["Town"], Sounding(Band));

        foreach (var suspended in new[] { true, false })
        {
            trigger.SuspendGameMusic(suspended);
            trigger.RunSequence(Content.Get<AudioEventSequenceRecord>("Audio/Sequences/Opening"));
            var start = Audio.Music.Clock!.EventTime;
            Seconds(4);
            Assert.Equal(["Mischief"], Sounding(Band));
            Seconds(8);
            Assert.Equal(["Story"], Sounding(Band));
            // About 12 seconds have passed since the start and Story comes in after the first 8,
            // so its source should be about 4 seconds in.
            Assert.Equal(AudioOutput.Clock - start - 8, (double)Positions[0] / AudioOutput.SampleRate, 0.001);
            Seconds(5.5f);
            // No time runs before the check, so Town has to be sounding at once, in the suspended
            // pass too.
            trigger.SuspendGameMusic(false);
            Assert.Equal(["Town"], Sounding(Band));
            Assert.Equal(Context.MainLevel, State.CurrentContext);
        }
    }

    [Fact]
    public void WhoeverWalksIntoTheParkWhileTheOpeningsMusicPlaysHearsItOutAndThenTheTown()
    {
        Play("chapter 2; lessons on; tutorial all");
        RunUntil(() => !Get<CutsceneHandler>().Playing);
        Assert.Equal(["Mischief"], Sounding(Band));
        Teleport("Places/Lawn");
        Seconds(1);
        Assert.Equal(["Mischief"], Sounding(Band));
        RunUntil(() => Sounding(Band).SequenceEqual(["TownPark"]));
    }
}
