/*
 * Records over a minute of scripted play and measures how loud its stretches are, its highest peak
 * and the seams of looping clips. The local Loudest runs an action and measures just the samples
 * recorded meanwhile, which lets music, fight and pause be compared. The file is saved ahead of
 * the assertions, so it can be listened to even when one of them fails.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.Tests.Audio;

public sealed class RecordingTests : AudioTest
{
    /// <summary>The recording is left in artifacts/sounds/play.wav, to be listened to.</summary>
    [Fact]
    public void AMinuteOfPlayNeitherClipsNorClicksAndTheMusicStaysBelowTheEffects()
    {
        PlayInTown();
        var recording = new Recording();
        var music = Loudest(() => Seconds(28));
        WalkTo(new Vector3(20, 0, -17));
        WalkTo("Places/Lawn");
        var fight = Loudest(() =>
        {
            for (var i = 0; i < 8; i++)
            {
                PlayerPawn.Damage(new DamageContext(PlayerPawn, 1));
                Audio.GameSound.UI.Interaction(Sounds.InteractionsFeedback.OnPickUp);
                Seconds(0.62f);
            }
            Audio.GameSound.UI.Game(Sounds.GameFeedback.ObjectiveComplete);
            Seconds(2);
        });
        WalkTo("Places/Promenade");
        foreach (var context in new[] { AudioStateService.Context.Drone, AudioStateService.Context.HeistLevel, AudioStateService.Context.HeistTimer })
        {
            State.SetContext(context);
            Seconds(6);
        }
        Audio.MuteMusic(true);
        Get<GameManager>().Pause("test");
        Seconds(0.1f);
        var paused = Loudest(() => Seconds(1));
        recording.Save(Path.Combine(AppContext.BaseDirectory, "../../../sounds/play.wav"));

        Assert.True(recording.Length > 60);
        Assert.InRange(recording.Samples.ToArray().Max(Math.Abs), 0.2f, 0.95f);
        // If the fight reaches -12, the music has to lie between -30 and -17.
        Assert.InRange(music, -30, fight - 5);
        // Negative infinity is the level of pure zeros, so a single faint sample during the pause
        // fails this.
        Assert.Equal(double.NegativeInfinity, paused);
        foreach (var loop in new[] { "Music/Town", "Music/TownPark", "Sounds/Ambience/Street", "Sounds/Ambience/Park", "Sounds/Props/Fountain" })
        {
            // The step across the seam is no larger than the steps just before it.
            var samples = Content.Get<AudioClip>(loop).Samples;
            // Neighbours are taken two indices apart to stay within one channel of interleaved
            // stereo. With 10,000 samples, i runs from 8,000 to 9,999 and the first is compared
            // with 7,998.
            var usual = Enumerable.Range(samples.Length - 2000, 2000).Max(i => Math.Abs(samples[i] - samples[i - 2]));
            Assert.True(Math.Abs(samples[0] - samples[^2]) <= usual + 2, $"{loop} clicks at its seam");
        }

        double Loudest(Action play)
        {
            var from = recording.Length;
            play();
            return recording.Loudest(from, recording.Length);
        }
    }
}
