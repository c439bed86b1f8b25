/*
 * Brings the player near pawns, props, workers and resource nodes and compares the clips that are
 * heard. Heard runs an action and returns the names of the clips as one string separated by
 * spaces, while Sounding lists what a given player is playing at that moment. Two tests write
 * small objects into a ContentCopy, which has to be filled and opened before play starts. Distance
 * decides much of what is audible, so the teleports and waits between the checks matter as much as
 * the actions.
 */
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Audio;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Tests.Audio;

public sealed class WorldSoundTests : AudioTest
{
    [Fact]
    public void ThePlayerIsHeardAndLeavesOtherListenersOfTheSkinAlone()
    {
        PlayInTown();
        var (pawn, events, attacks) = (PlayerPawn, PlayerPawn.SkinHandler.Skin!.AnimatorHandler.Events, 0);
        var steps = Heard(() => HoldKey(Key.A, 1.3f)).Split(' ');
        // Repeated clips are listed each time they start, so this counts the footsteps taken in
        // 1.3 seconds.
        Assert.InRange(steps.Count(clip => clip == "Step"), 5, 7);
        Assert.Contains("Rustle", steps);
        // Gives the pawn time to come to rest. The footstep event raised next must then stay
        // silent, because the pawn is not moving.
        Seconds(1);
        Assert.Equal("", Heard(() => events.Call("FootstepSound")));
        Assert.Equal("", Heard(() => pawn.Damage(new DamageContext(null, 1))));
        // The same damage was silent with null as its first argument; with a pawn there, the blow
        // and the cry are heard.
        Assert.Equal("Hit Mallet Oof", Heard(() => pawn.Damage(new DamageContext(pawn, 1))));

        var record = Content.Get<PawnRecord>("Records/Pawns/Thug");
        var corner = new SceneObject("Corner").Transform;
        corner.Position = PositionOf("Places/Crossroads");
        var thug = Get<PawnFactory>().Create(new CreatePawnRequest(
            new PawnId(record.Id, "1"), Content.Get<SceneObject>("Templates/Pawns/NpcPawn").Get<Pawn>()!, record,
            Content.Get<AssetKey>("Keys/Keys/AssetKey_PawnSkin_Thug"), corner, corner));
        // The skin is not yet set when Create returns, and the thug's sounds are checked only once
        // it is.
        RunUntil(() => thug.SkinHandler.Set);
        Assert.Equal("Hit Mallet Squawk Tumble", Heard(() => thug.Damage(new DamageContext(pawn, 10_000))));

        // A second listener on the event that PlayerAudio answers. Disabling PlayerAudio must
        // detach only its own handler, so attacks reaches 2 over the two calls although only the
        // second is audible.
        events.Add("ToolEffect", () => attacks++);
        pawn.Get<PlayerAudio>()!.Enabled = false;
        Assert.Equal("", Heard(() => events.Call("ToolEffect")));
        pawn.Get<PlayerAudio>()!.Enabled = true;
        Assert.Equal("Swing", Heard(() => events.Call("ToolEffect")));
        Assert.Equal(2, attacks);
        Assert.Equal("ToolBoosted", Heard(() => Raise(Get<PlayerSpawner>().Player!.Booster, "OnActivationToolEffect")));
        Assert.Equal("KnockedOut", Heard(pawn.Kill));
    }

    [Fact]
    public void PropsSoundWhileThePlayerIsNear()
    {
        using var content = new ContentCopy();
        // Radio and Pump share this looping piece, so their positions can be compared beat by
        // beat. It fades out beyond a distance of 3, which the teleports below rely on.
        content["Test/Beat"] = """<MusicEventRecord clips="Music/Loading" mixerOutput="Sounds/Mixer/Outside" loop="true" maxDistance="3" bpm="120" />""";
        content["Test/Radio"] = """<Object name="Radio"><SphereCollider /><SyncedObjectSound detection="#." eventRecord="Test/Beat" /></Object>""";
        content["Test/Pump"] = """<Object name="Pump"><SphereCollider /><ObjectSound detection="#." eventRecord="Test/Beat" /></Object>""";
        content["Test/Door"] = """
            <Use template="Templates/Zones/Zone" name="Door">
              <SimpleObjectSound /><InteractableObjectSound interaction="#."><onExit eventRecords="Audio/Views/Zipper" /></InteractableObjectSound>
            </Use>
            """;
        content["Test/Room"] = """<Object name="Room"><AudioZone ambienceKey="Office" /></Object>""";
        content["Test/Press"] = """
            <Object name="Press">
              <Animator controller="Animators/Attention" /><AnimatorEvents animator="#." /><WorkerAudio />
              <AnimatorAudio animatorEvents="#."><Item eventKey="Work" sound="Audio/Views/Tick" at="#." /></AnimatorAudio>
            </Object>
            """;
        content.Open();
        PlayInTown();
        // The starting position is kept as a place far from the props, to walk away to later.
        var (here, world, synced) = (PlayerPosition, Audio.WorldSound.World, Audio.Music.Objects);
        Teleport("Places/Crossroads");
        Seconds(1);

        var press = Spawn("Test/Press");
        // WorkerAudio answers with Work and AnimatorAudio with Tick. Switching AnimatorAudio off
        // and on again must therefore remove and restore Tick alone.
        Assert.Equal("Tick Work", Heard(() => press.Get<AnimatorEvents>()!.Call("Work")));
        press.Get<AnimatorAudio>()!.Enabled = false;
        Assert.Equal("Work", Heard(() => press.Get<AnimatorEvents>()!.Call("Work")));
        press.Get<AnimatorAudio>()!.Enabled = true;
        Assert.Equal("Tick Work", Heard(() => press.Get<AnimatorEvents>()!.Call("Work")));

        var (door, fountain) = (Spawn("Test/Door"), Content.Get<SoundEventRecord>("Audio/Props/Fountain"));
        Assert.Contains("Zipper", Heard(door.Get<Interaction>()!.OnInteractionExit.Invoke));
        Assert.Equal("Fountain", Heard(() => door.Get<SimpleObjectSound>()!.Play(fountain)));
        // The same sound is asked for again from 20 units further away, where it must not be
        // heard.
        door.Transform.Position += Vector3.UnitZ * 20;
        Assert.Equal("", Heard(() => door.Get<SimpleObjectSound>()!.Play(fountain)));
        door.Destroy();

        Spawn("Test/Radio");
        var pump = Spawn("Test/Pump").Get<ObjectSound>()!;
        Seconds(1);
        // One Loading comes from each player: the pump's plain ObjectSound uses the world player,
        // the radio's SyncedObjectSound the one that belongs to the music.
        Assert.Equal(["Loading", "Loading"], (string[])[.. Sounding(world), .. Sounding(synced)]);
        const int Beat = AudioOutput.SampleRate / 2;
        // Equal remainders mean that the radio keeps the beat of the town's music, wherever each
        // is in its own clip.
        Assert.Equal(Band.LastPlayer.Source!.Position % Beat, synced.LastPlayer.Source!.Position % Beat);
        // Ends the pump for good: after the player has gone away and come back, only the radio
        // starts again, hence the counts 0 and 1 below.
        pump.EndPlayback();
        Teleport(here + Vector3.UnitZ * 4);
        Seconds(1);
        Assert.Empty(Sounding(synced));
        Teleport("Places/Crossroads");
        Seconds(1);
        Assert.Equal((0, 1), (Sounding(world).Length, Sounding(synced).Length));

        // Triggers the zone directly instead of walking in. The office ambience must replace the
        // street's, and the sounds from outside must be muted.
        Spawn("Test/Room").Get<AudioZone>()!.Trigger();
        Seconds(1);
        Assert.Equal(["Office"], Sounding(Audio.WorldSound.Ambience));
        Assert.Equal(AudioUtility.MixerMute, Audio.GetExposedParameter(AudioUtility.OutsideFXVolume));
    }

    [Fact]
    public void TheWorkersAtTheWorkshopAndOnAScaffoldingHammer()
    {
        // The upgrade has 600 seconds left, far more than the 12 seconds of listening below, so
        // the builder stays on the scaffolding throughout.
        PlayInTown("after the ending; give res-wood 100; craft rec-planks 4; business bus-bakery 1 upgrading=600");
        Teleport(PositionOf("Saw/Worker") + Vector3.UnitZ * -2);
        Assert.Contains("Work", Heard(() => Seconds(4)));

        Teleport("Places/Crossroads");
        // The silence in between shows that the hammering heard next comes from the builder and
        // not from the workshop.
        Assert.DoesNotContain("Work", Heard(() => Seconds(4)));
        Teleport(PositionOf("Scaffolding/Builder") + Vector3.UnitZ * -4);
        Assert.Contains("Work", Heard(() => Seconds(4)));
    }

    [Fact]
    public void AResourceNodeSoundsLikeWhatItHoldsAndHissesInItsLastStage()
    {
        using var content = new ContentCopy();
        content["Test/Sounds"] = """
            <Object name="Sounds">
              <ResourceAudio />
              <Object name="Hiss">
                <SphereCollider /><ResourceObjectSound detection="#." eventRecord="Audio/Props/Engine" activation="EndAt" activationCrossover="2" />
              </Object>
            </Object>
            """;
        content.Open();
        PlayInTown("give res-stone 1");
        Teleport("Places/Crossroads");
        var holder = new SceneObject("Node");
        holder.SetActive(false);
        var node = holder.AddBareNode(1, 3, new ItemContainer(Get<Inventory>().Get(new ItemContainer(new ItemId("res-stone"), 1)), 1));
        // The child scope hands this node to the components of Test/Sounds, so it must be bound
        // before they are instantiated.
        var services = ServicesOf("Game")!.Child();
        services.Bind<ResourceNode>().Given(node);
        services.Instantiate(Content.Get<SceneObject>("Test/Sounds"), null);
        Seconds(1);

        var hit = new DamageContext(PlayerPawn, 1);
        // Two hits in the same moment must sound like one: each clip is heard once. The tool gives
        // Mallet and the stone that the node holds gives Stone.
        Assert.Equal("Mallet Stone", Heard(() => Enumerable.Repeat(hit, 2).ToList().ForEach(node.OnHpChanged.Invoke)));
        Assert.Equal("Decline Mallet", Heard(() => Raise(node, nameof(node.OnDamageDeclined), PlayerPawn)));
        // The entity changes first and the event follows, because listeners read the new stage
        // when they are called. Stage 1 is still below the crossover of 2, so nothing hisses yet.
        node.Entity.Patch(new ResourceNodePatch(Stage: 1));
        Assert.Equal("", Heard(node.OnStageChanged.Invoke));
        node.Entity.Patch(new ResourceNodePatch(Stage: 2));
        Assert.Equal("Engine", Heard(node.OnStageChanged.Invoke));
        Assert.Equal("Break", Heard(node.OnDestroyed.Invoke));
        // The engine loop started by stage 2 must end together with the node.
        Assert.Empty(Sounding(Audio.WorldSound.World));
    }
}
