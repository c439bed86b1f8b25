/*
 * Steps a timeline by hand and checks what its clips do at given times. The constructor writes an
 * animation and a timeline with three tracks, loads them and hands them to the player. PaceTrack
 * and PaceClip write their callbacks into the static Calls list, whose order the tests compare,
 * while the other tracks are judged by the objects bound to them. Bindings are set before Play,
 * and Run then moves the time on.
 */
using System.Collections.Generic;

namespace Engine.Tests;

public class TimelineTests : ContentTest
{
    /// <summary>
    /// Static because the loader creates the clips and mixers, which hold no reference to the test.
    /// It outlives a test, so the constructor empties it.
    /// </summary>
    private static readonly List<string> Calls = [];
    /// <summary>
    /// Field initialisers run before the base constructor, so the player is made before
    /// ContentTest's own set-up.
    /// </summary>
    private readonly TimelinePlayer _player = new SceneObject("player").Add<TimelinePlayer>();

    public TimelineTests()
    {
        Calls.Clear();
        Write("Clips/Turn.xml", """<AnimationClip length="2"><tracks><Track path="Arm" euler="0! 0 0 0, 100! 0 90 0" /></tracks></AnimationClip>""");
        Write("Timelines/Show.xml", """
            <Timeline>
              <tracks>
                <PaceTrack name="pace"><clips><PaceClip start="1" length="1" easeIn="0.5" /><PaceClip start="2.2" length="0.1" /></clips></PaceTrack>
                <AnimationTrack name="arm"><clips><AnimationTrackClip start="0.5" length="2" clip="Turn" /></clips></AnimationTrack>
                <ActivationTrack name="lamp"><clips><ActivationTrackClip start="1" length="0.5" /></clips></ActivationTrack>
              </tracks>
            </Timeline>
            """);
        _player.Asset = Content.Get<Timeline>("Timelines/Show");
    }

    [Fact]
    public void ClipsPlayPauseAndWeighInTheirSpan()
    {
        _player.Play();
        Run(0.9f, 0.35f, 0.35f, 0.35f);
        // The steps end at 0.9, 1.25, 1.6 and 1.95. The first clip starts at 1 and eases in over
        // 0.5, so at 1.25 its weight is 0.25 / 0.5 = 0.5 and from 1.5 on it is 1.
        Assert.Equal("start, start, mix 0 0, play, 0.50, mix 0.5 0, 1.00, mix 1 0, 1.00, mix 1 0", string.Join(", ", Calls));
        Calls.Clear();
        // One long frame ends the first clip and runs over the whole of the second.
        Run(0.5f);
        // This step goes from 1.95 to 2.45. The second clip lies wholly inside it, from 2.2 to
        // 2.3, and still gets its play and pause, with weight 0.
        Assert.Equal("0.00, pause, play, 0.00, pause, mix 0 0", string.Join(", ", Calls));
        Run(1);
        Assert.False(_player.IsPlaying);
    }

    [Fact]
    public void NothingRunsOnAfterAClipHasStoppedTheTimeline()
    {
        // The binding reaches the clip's Processing, which invokes it. The player is therefore
        // stopped from within its own step.
        _player.SetBinding(_player.Asset!.Tracks[0], (System.Action)_player.Stop);
        _player.Play();
        // Drops the start calls, which Play has already made.
        Calls.Clear();
        Run(2.5f);
        // The step would cover both clips, but after the stop neither the second clip nor the
        // mixer is heard.
        Assert.Equal("play, 0.00, pause", string.Join(", ", Calls));
    }

    [Fact]
    public void BoundObjectsFollow()
    {
        var body = new SceneObject("body");
        var arm = new SceneObject("Arm", body.Transform);
        var lamp = new SceneObject("lamp");
        var tracks = _player.Asset!.Tracks;
        // The animation's path "Arm" is looked up below the bound object, so the parent is bound
        // and the child turns.
        _player.SetBinding(tracks[1], body);
        _player.SetBinding(tracks[2], lamp);
        _player.Play();
        Run(0.9f);
        Assert.False(lamp.ActiveSelf);
        Run(0.6f);
        // Time is 1.5, one second into a turn that takes two, hence 45 of 90 degrees. The lamp's
        // clip ends at this very moment, so it is off again.
        Assert.Equal((45, false), ((int)System.MathF.Round(arm.Transform.LocalEuler.Y), lamp.ActiveSelf));
        Run(1.1f);
        // The last moment stays.
        Assert.Equal(90, arm.Transform.LocalEuler.Y, 3);
    }

    [Fact]
    public void ASoundStartsAtItsPlaceAndEndsWithItsClip()
    {
        Write("Sounds/Tone.xml", """<SoundRecipe length="1"><Tone pitch="E5" /></SoundRecipe>""");
        Write("Timelines/Heard.xml", """
            <Timeline>
              <tracks><AudioTrack><clips><AudioTrackClip start="1" length="0.5" sound="Tone" /></clips></AudioTrack></tracks>
            </Timeline>
            """);
        _player.Asset = Content.Get<Timeline>("Timelines/Heard");
        var source = new SceneObject("source").Add<AudioSource>();
        _player.SetBinding(_player.Asset.Tracks[0], source);
        _player.Play();
        Run(0.9f);
        Assert.False(source.Playing);
        Run(0.3f);
        Assert.True(source.Playing);
        // At 1.2 the sound is 0.2 seconds in; 8820 is that time at 44100 samples a second.
        Assert.InRange(source.Position, 8800, 8840);
        // Time 1.6 is past the clip's end at 1.5, which cuts off a sound that would last a full
        // second.
        Run(0.4f);
        Assert.False(source.Playing);
    }

    /// <summary>
    /// Moves the player directly, in seconds per step, without running engine frames.
    /// </summary>
    private void Run(params float[] steps)
    {
        foreach (var step in steps) _player.Step(step);
    }

    private sealed class PaceTrack : TimelineTrack
    {
        protected override TimelineMixer CreateMixer() => new Mixer();

        private sealed class Mixer : TimelineMixer
        {
            /// <summary>
            /// Needs two clips on the track, as both inputs are read by index.
            /// </summary>
            protected override void Processing(object? bound) => Calls.Add($"mix {Inputs[0].Weight:0.#} {Inputs[1].Weight:0.#}");
        }
    }

    private sealed class PaceClip : TimelineClip
    {
        protected override TimelineBehaviour Create() => new Behaviour();

        private sealed class Behaviour : TimelineBehaviour
        {
            protected override void Starting() => Calls.Add("start");
            protected override void Playing() => Calls.Add("play");
            protected override void Pausing() => Calls.Add("pause");

            protected override void Processing(object? bound)
            {
                // Logged before the bound action runs, so the entry is there even if that action
                // stops the player.
                Calls.Add($"{Weight:0.00}");
                (bound as System.Action)?.Invoke();
            }
        }
    }
}
