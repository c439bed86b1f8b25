/*
 * Puts the player on several sides of each ring in a level and notes where he does not start to
 * work. Rings are found by their mesh, and each leads to the node or chest above it in the
 * hierarchy. PlacesOn offers the spots, Works tells whether he has begun, and the idle spots are
 * gathered so that one failure names them all. Damage is reduced to nothing beforehand, because a
 * broken node could not be tried from its other sides.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Chests;
using Tarnwick.Interactions;
using Tarnwick.Pawns;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Tests.ResourceNodes;

/// <summary>The dashed ring round a node or a chest promises that the hero works there, from whichever side he comes.</summary>
public sealed class ReachTests : GameTest
{
    private const string Runs = "feature all; gear to-tool level=5; ";

    /// <summary>
    /// Metres between the ring's edge and the spot before it, and also the length of the ray that
    /// looks for obstacles between them.
    /// </summary>
    private const float Step = 1.7f;

    /// <summary>A saved game, and the run to start in it.</summary>
    public static TheoryData<string, string?> Levels => new()
    {
        { "gear to-tool level=5", null },
        { "chapter 2; gear to-tool level=5", null },
        { "chapter 3; gear to-tool level=5", null },
        { "chapter 4; gear to-tool level=5", null },
        { "chapter 5; gear to-tool level=5", null },
        { "chapter 6; gear to-tool level=5", null },
        { "chapter 7; gear to-tool level=5", null },
        { Runs, "heist-depot" },
        { Runs + "heist heist-depot", "heist-sidings" },
        { Runs + "district city-0-dis-1 city-0-dis-2", "raid-vault" },
        { Runs + "district city-0-dis-1 city-0-dis-2; heist heist-cellar", "heist-garden" },
    };

    [Theory]
    [MemberData(nameof(Levels))]
    public void WhoeverStandsOnARingGetsToWork(string savedGame, string? run)
    {
        Play(savedGame);
        if (run is not null) RunPlayer.Start(run);
        var (start, path) = (PlayerPosition, new NavigationPath());
        // With the other pawns switched off, nobody fights him and no blow at an enemy is counted
        // as work.
        foreach (var pawn in FindAll<Pawn>().Where(pawn => pawn != PlayerPawn)) pawn.Object.SetActive(false);
        foreach (var chest in FindAll<Chest>()) chest.Object.GetInChildren<Interaction>()!.InteractionDuration = 0;
        // Nothing breaks, so each side finds the level as it was.
        PlayerPawn.Traits.Stats.Get("rss-damage")!.Modifiers.Add("test", new Modifier(ModifierType.Percentage, default, -100));
        var hits = 0;
        // Blows are counted rather than damage, since the modifier above takes all the damage
        // away.
        PlayerPawn.Combat.OnDamageDealt += _ => hits++;

        var idle = new List<string>();
        foreach (var ring in FindAll<MeshRenderer>().Where(part => part.Mesh == Content.Get<Mesh>("Models/Nodes/Mark")))
        {
            var thing = (Component?)ring.Object.GetInParents<ResourceNode>() ?? ring.Object.GetInParents<Chest>()!;
            foreach (var place in PlacesOn(ring.Transform))
            {
                // Nobody gets behind a door that only the crowbar opens.
                if (thing is ResourceNode { RequiredEquipment: not null } && !Leads(place)) continue;
                PlayerPawn.Teleport(place, Quaternion.Identity);
                // The count starts anew after the teleport, or blows from the last place would
                // pass for work at this one.
                hits = 0;
                // He gets up to 15 steps of 0.1 s, so 1.5 s, and the wait ends as soon as he
                // works.
                for (var i = 0; i < 15 && !Works(thing); i++) Seconds(0.1f);
                if (!Works(thing)) idle.Add($"{thing.Name} at {thing.Transform.Position}, from {place}");
            }
        }
        Assert.Equal([], idle);

        // Measured from where the level began, and a path that gets only part of the way does not
        // count.
        bool Leads(Vector3 place) => Navigation.CalculatePath(start, place, path) && path.Status == PathStatus.Complete;

        bool Works(Component thing) => thing is Chest ? thing.Object.GetInChildren<Interaction>()!.Occupied : hits > 0;
    }

    /// <summary>Where somebody can stand on the ring, and a step before it, where he still covers it for the camera.</summary>
    private static IEnumerable<Vector3> PlacesOn(Transform ring)
    {
        // Goes round in steps of 45 degrees. The ring's own scale turns the unit circle into its
        // real size, and a point without walkable ground within 0.2 m is passed over.
        for (var angle = 0f; angle < MathF.Tau; angle += MathF.Tau / 8)
            if (Navigation.Sample(ring.ToWorldPoint(new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle))), 0.2f, out var place)) yield return place;
        var toCamera = Vector3.Normalize((Get<CameraManager>().Position - ring.Position) with { Y = 0 });
        // With a scale of 2, this lies 3.7 m from the centre, on the side of the camera.
        var before = ring.Position + toCamera * (ring.LocalScale.Z + Step);
        // Looks back at the ring from half a metre above the floor. An obstacle on the way means
        // that nobody would step in from there, so the spot is dropped.
        var way = new Ray(before + Vector3.UnitY / 2, -toCamera);
        if (Navigation.Sample(before, 0.2f, out before) && !Physics.Raycast(way, out _, Step, LayerMask.Of("Obstacles"))) yield return before;
    }
}
