/*
 * Plays saved games in the shipped levels and checks single things placed in them: slowing ground,
 * ferries, sounds, rubble and the dangers of a run. A test usually moves the player to fixed
 * coordinates with Stand(), which also gives the level half a second to react. It then reads his
 * speed, health or place, or the names of the sounds that are playing. Break() wears down a
 * resource node where something has to be destroyed first. The coordinates belong to the level
 * files, so moving a prop there can fail a test here.
 */
using System.Linq;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Chests;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives.UI;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.Tests.Audio;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.Worlds;

namespace Tarnwick.Tests.Levels;

/// <summary>What the levels' files place beside the way does what it was placed for.</summary>
public sealed class StreetLifeTests : AudioTest
{
    private static float Speed => PlayerPawn.Traits.Stats.Get("movement-speed")!.Value;

    /// <summary>
    /// Read anew at each use, so it tells what sounds at that moment.
    /// </summary>
    private static string[] Props => Sounding(Audio.WorldSound.World);

    [Fact]
    public void TarAndSandSlowThePlayerWhileHeStandsInThem()
    {
        PlayInTown("chapter 2");
        var speed = Speed;
        Stand(40.4f, 2.7f);
        // Tar leaves 50 to 60 percent of the speed, and the sand further down 80 to 90 percent.
        Assert.InRange(Speed, speed * 0.5f, speed * 0.6f);
        Stand(36, 2.7f);
        // The full speed must be back exactly, with no rest of the slowing left.
        Assert.Equal(speed, Speed);
        Teleport("Places/DuckIsland/FerryArrival");
        HoldKey(Key.W, 0.5f);
        Assert.InRange(Speed, speed * 0.8f, speed * 0.9f);
    }

    [Fact]
    public void AMarkerStandsBesideTheFerryThatLeadsToItsGoal()
    {
        Play("chapter 3");
        Teleport("DuckIsland/FerryArrival");
        Teleport(PlayerPosition + new Vector3(6, 0, -3));
        Seconds(1);
        var stop = Get<CameraManager>().WorldCamera.WorldToScreen(Find<Teleport>("ToWharf").Transform.Position);
        var marker = FindAll<ScreenSpaceIndicator>().Single(marker => marker.Shown).Transform.Position;
        // The distance is a share of the window's height, so it holds for any resolution. At 1080
        // pixels the marker may be 54 to 216 pixels from the stop: beside it, but not on it.
        Assert.InRange(Vector2.Distance(new(marker.X, marker.Y), new(stop.X, stop.Y)) / Window.Height, 0.05f, 0.2f);
    }

    [Fact]
    public void WhoeverGetsBelowTheTownComesBack()
    {
        PlayInTown();
        var start = PlayerPosition;
        // Six metres below the ground he must first die and then return to within 3 m of where he
        // began.
        Teleport(new Vector3(-60, -6, 0));
        RunUntil(() => !PlayerPawn.Alive);
        RunUntil(() => PlayerPawn.Alive && Vector3.Distance(PlayerPosition, start) < 3);
    }

    [Fact]
    public void TheTownIsHeardWhereSomethingHappens()
    {
        PlayInTown("chapter 4");
        Stand(33, 19);
        Assert.Contains("Radio", Sounding(Audio.Music.Objects));
        Stand(82, -8);
        Assert.Contains("Engine", Props);
        Stand(4, -78);
        // The gulls needn't be crying when he arrives, so they get up to 16 s.
        RunUntil(() => Props.Contains("Gulls"), within: 16);
        Stand(-50, -8);

        var wreck = FindAll<ResourceNode>().First(node => node.Name.Contains("Wreck"));
        Teleport(wreck.Transform.Position + new Vector3(0, 0, -3));
        Seconds(0.5f);
        // The wreck is silent while whole, which ties the hiss to the damage of half its health
        // below.
        Assert.DoesNotContain("Hiss", Props);
        wreck.Damage(new DamageContext(PlayerPawn, (int)(wreck.Entity.MaxHealth * 0.5f)));
        Seconds(0.5f);
        Assert.Contains("Hiss", Props);
    }

    [Fact]
    public void TheBouldersLeaveTheirRubbleForGood()
    {
        PlayInTown("chapter 6");
        // The string is walked through by character, which gives Boulder1 to Boulder4.
        foreach (var number in "1234") Break($"Boulder{number}");
        Seconds(1);
        Assert.All(Rubble(), part => Assert.True(part.Enabled));
        RestartGame();
        Seconds(1);
        Assert.All(Rubble(), part => Assert.True(part.Enabled));

        // Found anew at each call, because the objects from before a restart are no use after it.
        static MeshRenderer[] Rubble() => [Find<MeshRenderer>("Rubble/West"), Find<MeshRenderer>("Rubble/East")];
    }

    [Fact]
    public void TheDukeFallsLastAndTheTownHoldsItsBreathAtHisLastBlow()
    {
        Play("chapter 7; story before c7-tinsel");
        Stand(0, 73);
        var duke = Find<NpcSpawner>("Enemies/Tinsel").Npcs.Single().Pawn;
        duke.Damage(new DamageContext(PlayerPawn, 1_000_000));
        // No frame is played after the blow, so the slow motion must begin within the call to
        // Damage.
        Assert.Equal(0.2f, Time.Scale);
        RunUntil(() => Time.Scale == 1, within: 4);
        RunUntil(() => Get<ObjectivePanelUI>().Objective?.Id == "c7-clock");
    }

    [Fact]
    public void TheFerryCarriesThePlayerOverAndBackAndLetsHimGo()
    {
        Play("chapter 3");
        Teleport(new Vector3(6, 0, -88.4f));
        Press("ToIsland/*/Button");
        // The controls come back at the end of the ride. The walk to the other stop then shows
        // that he is across and free to move.
        RunUntil(() => Get<PlayerSpawner>().Player!.Controls.Enabled, within: 8);
        WalkTo("ToWharf");
        Press("ToWharf/*/Button");
        RunUntil(() => Get<PlayerSpawner>().Player!.Controls.Enabled, within: 8);
        WalkTo("ToIsland");

        PressKey(Key.Space);
        Seconds(3);
        Assert.True(Vector3.Distance(PlayerPosition, PositionOf("ToIsland")) < 3, "Space shows the way and doesn't ride off");
    }

    [Fact]
    public void WhoeverLooksAtTheMapDuringARideIsAtItsEnd()
    {
        Play("chapter 3; feature drone world; cutscene all");
        Teleport(new Vector3(6, 0, -88.4f));
        Press("ToIsland/*/Button");
        // The ride has only just begun when the overview is opened, so both run at the same time.
        Press("Town/Overview");
        Press("OverviewScreen/Map");
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Map });
        // The same button leads from the map back to the drone, and only from there is the
        // overview closed.
        Press("OverviewScreen/Map");
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Drone });
        Press("OverviewScreen/Close");
        RunUntil(() => Get<PlayerPlaceService>().FreeInStreet);
        // This stop is on the island, so reaching it on foot proves that the ride was completed.
        WalkTo("ToWharf");
    }

    [Fact]
    public void TheMonumentWearsWhatThePlayerWears()
    {
        Play("after the ending");
        var worn = PlayerPawn.SkinHandler.Skin!.Object.GetInChildren<SkinnedRenderer>()!.SharedMesh!;
        var monument = Find<PawnEquipmentSetter>().Get<SkinnedRenderer>()!.SharedMesh!;
        // The player must wear something other than the plain model. Otherwise the next check
        // would also pass for a monument that never changed.
        Assert.NotEqual(Content.Get<Mesh>("Models/People/Tarnwick").Vertices.Length, worn.Vertices.Length);
        Assert.Equal(worn.Vertices.Length, monument.Vertices.Length);
    }

    [Theory]
    [InlineData("lessons on", "Mischief")]
    [InlineData("chapter 3; lessons on", "Story")]
    public void AnOpeningHasItsOwnTuneAndTheTownsFollows(string savedGame, string tune)
    {
        Play(savedGame);
        RunUntil(() => Sounding(Band).Contains(tune), within: 3);
        // The pattern wants Town and nothing else, so the opening's tune must have ended by then.
        RunUntil(() => Sounding(Band) is ["Town"], within: 20);
    }

    [Fact]
    public void ARunHasItsOwnDangersAndSounds()
    {
        Play("everything open; district city-0-dis-1 city-0-dis-2 city-0-dis-3; heist heist-vault");
        RunPlayer.Start("heist-nest");
        Stand(-15.3f, 19);
        var health = PlayerPawn.Entity.Traits.Hp.Value;
        Seconds(2);
        // Two seconds at this spot cost between 4 and 16 health.
        Assert.InRange(health - PlayerPawn.Entity.Traits.Hp.Value, 4, 16);
        Stand(-12, 19);
        health = PlayerPawn.Entity.Traits.Hp.Value;
        Seconds(2);
        // A few metres further nothing may be lost, while healing is allowed.
        Assert.True(PlayerPawn.Entity.Traits.Hp.Value >= health);
    }

    [Fact]
    public void TheNightTrainGivesUpWithoutItsDoors()
    {
        Play("everything open");
        RunPlayer.Start("heist-sidings");
        Stand(-20, 21);
        // The engine must be heard first, or its silence after the four doors would prove nothing.
        Assert.Contains("Engine", Props);
        foreach (var number in "1234") Break($"Door{number}/Barrier");
        Seconds(1);
        Assert.DoesNotContain("Engine", Props);
    }

    [Fact]
    public void WhatTinselShowsHisGuestsGoesWithItsHeist()
    {
        Play("chapter 7; story before c7-nest; gear to-tool level=5");
        RunPlayer.Start("heist-nest");
        Assert.Equal(["Bell"], Showpieces());
        Teleport(Find<Chest>().Transform.Position - Vector3.UnitZ);
        // Coming within a metre of the chest is enough, as no key is pressed.
        RunUntil(() => Showpieces() is []);

        string[] Showpieces() => [.. FindAll<MeshRenderer>("Showpieces").Select(piece => piece.Name)];
    }

    /// <summary>
    /// A node can have several stages, so it is hit until none is left. It may also vanish on the
    /// way, which is why the loop asks whether it is alive.
    /// </summary>
    private static void Break(string name)
    {
        var node = Find<ResourceNode>(name);
        while (node.IsAlive() && node.Entity.Stage > 0) node.Damage(new DamageContext(PlayerPawn, 1_000_000));
        Frames(2);
    }

    private static void Stand(float x, float z)
    {
        Teleport(new Vector3(x, 0, z));
        Seconds(0.5f);
    }
}
