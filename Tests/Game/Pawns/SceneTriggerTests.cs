/*
 * Puts trigger components on box zones in the yard, moves the player in and out, and checks what
 * each does to the pawn, the camera or the time scale. Zone builds a trigger, the test authors its
 * private settings before any frame runs, and Visit teleports the player there and lets time pass.
 * The zones stand at x = 10 and 20, are 3 wide and so don't overlap.
 */
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Effects;
using Tarnwick.Utility.Triggers;
using Tarnwick.Worlds;

namespace Tarnwick.Tests.Pawns;

public sealed class SceneTriggerTests : PawnTest
{
    [Fact]
    public void AZonesEffectEndsWhenThePawnLeavesOrTheZoneIsSwitchedOff()
    {
        var (mud, fire) = (new SlowingEffectRecord(), new DamageOverTimeEffectRecord());
        Author(mud, "Percentage", 25);
        Author(fire, "Damage", 5);
        Author(fire, "TickRate", 0.5f);
        Author(fire, "Permanent", true);
        var slowing = Zone<EffectTrigger>(new(10, 0, 0));
        Author(slowing, "effect", mud);
        Author(Zone<EffectTrigger>(new(20, 0, 0)), "effect", fire);

        Visit(new(10, 0, 0), 0.2f);
        // A quarter off 48000 leaves 36000. The zone is then switched off with the pawn still
        // inside, which has to lift the effect as leaving would.
        Assert.Equal(36000, Pawn.Entity.Traits.MovementSpeed!.Value);
        slowing.Enabled = false;
        Frames(2);
        Assert.Equal(48000, Pawn.Entity.Traits.MovementSpeed!.Value);

        Visit(new(20, 0, 0), 1.3f);
        Visit(Vector3.Zero, 1.5f);
        // The 90 left is 100 less two ticks of 5, as many as fit into 1.3 seconds at one per half
        // second. The 1.5 seconds outside would show further ticks if the permanent effect
        // outlasted the visit.
        Assert.Equal(90, Pawn.Entity.Traits.Hp.Value);
    }

    [Fact]
    public void APawnThatVanishesInADeathZoneComesBack()
    {
        Author(Zone<DeathTrigger>(new(10, 0, 0)), "options", DeathTriggerOptions.DisableSceneObject);
        Visit(new(10, 0, 0), 0.2f);
        Assert.Equal((false, false), (Pawn.Alive, Pawn.Object.ActiveSelf));
        RunUntil(() => Pawn.Alive && Pawn.Object.ActiveSelf, "the respawn");
    }

    [Fact]
    public void TheButtonOfATeleportMovesThePlayerAfterHisWave()
    {
        // A block of a hundredth in size, used for its transform as the destination.
        var arrival = Block(new(20, 0, 0), Vector3.One * 0.01f).Transform;
        Copies.Instantiate(Content.Get<SceneObject>("Templates/Zones/Teleport"), null, copy =>
        {
            copy.Transform.Position = Middle;
            Author(copy.Get<Teleport>()!, "teleportTransform", arrival);
            ServicesOf("Game")!.Inject(copy);
        });
        Seconds(2);
        PressText("TRAVEL");
        Near(Vector3.Zero, Place);
        // Somebody impatient doesn't start the wave over.
        Seconds(0.5f);
        PressText("TRAVEL");
        Seconds(0.5f);
        PressText("TRAVEL");
        // The limit counts from the third press, so a wave begun anew by each press would push the
        // arrival back.
        RunUntil(() => Place.X > 19, "the arrival", within: 1);
    }

    [Fact]
    public void TheAlleyHasItsOwnView()
    {
        Teleport("Places/Alley");
        Seconds(0.2f);
        Assert.Equal("Alley", Get<CameraManager>().Profiles.ActiveFreeLook.Name);
        Visit(Vector3.Zero, 0.2f);
        Assert.Equal("Street", Get<CameraManager>().Profiles.ActiveFreeLook.Name);
    }

    [Fact]
    public void APauseEndsAFadeOfTheTimeScale()
    {
        var (game, changer) = (Get<GameManager>(), Zone<TimeScaleChanger>(new(10, 0, 0)));
        changer.Fade(0.2f);
        // Pauses in the middle of the fade. A fade still running would lift the scale from 0, and
        // the resumed game has to take the fade's goal of 0.2, not the value reached so far.
        Frames(5);
        game.Pause("Test");
        Frames(40);
        Assert.Equal(0, Time.Scale);
        game.Resume("Test");
        Assert.Equal(0.2f, Time.Scale);
    }

    private static void Visit(Vector3 place, float seconds)
    {
        Put(place);
        Seconds(seconds);
    }

    private T Zone<T>(Vector3 place) where T : Component, new()
    {
        var zone = Block(place, new(3, 3, 3));
        // The object is inactive while the collider becomes a trigger and the component gets its
        // services, so the component wakes up with both in place.
        zone.SetActive(false);
        zone.Get<BoxCollider>()!.IsTrigger = true;
        var component = zone.Add<T>();
        ServicesOf("Game")!.Inject(zone);
        zone.SetActive(true);
        return component;
    }
}
