/*
 * Checks where a pawn's tool is held and what a swing with it would hit. Whoever needs the tool in
 * hand asks under a name, and it goes back to the holster when the last name is released. The
 * targets are narrowed down by direction, tags, tool level, required equipment and obstacles,
 * which the second test changes one after another around the same group of pawns and nodes.
 */
using System.Numerics;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.ResourceNodes;
using Tarnwick.Tests.Pawns;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Economy;

public sealed class ToolTests : PawnTest
{
    private static Tool Tool => Pawn.Object.GetInChildren<Tool>()!;

    [Fact]
    public void TheToolIsInTheHandWhileAnybodyAsksAndItsEffectFollowsTheAttack()
    {
        var skin = Pawn.SkinHandler.Skin!;
        Pawn.Combat.EnterCombat("Fight");
        Tool.Wield("Pickup");
        Pawn.Combat.ExitCombat("Fight");
        // Combat has ended, but the pickup still asks for the tool, so it stays in the hand.
        Assert.Equal((skin.GetEquipmentPoint(PawnEquipmentSlot.MainHand), 1), (Tool.Transform.Parent, Wielded()));
        Tool.Holster("Pickup");
        Assert.Equal((skin.HolsterPoint, 0), (Tool.Transform.Parent, Wielded()));

        Pawn.Combat.Focus = DressedThug(Vector3.UnitZ);
        Tool.Effects.Play(Tool.Skin.AttackEffect!);
        var effect = Assert.Single(Tool.Object.GetAllInChildren<ParticleSystem>());
        RunUntil(() => effect.Count > 0, "particles");
        Pawn.Combat.Focus = null;
        // Losing the focus doesn't cut the effect off. It plays to its end and only then becomes
        // inactive.
        Assert.True(effect.Object.ActiveInHierarchy);
        RunUntil(() => !effect.Object.ActiveInHierarchy, "the effect's return to its pool");

        // Gives -1 when the animator lacks the value, so a missing parameter can't pass for a
        // holstered 0.
        float Wielded() => skin.AnimatorHandler.TryGetFloat(AnimatorConstants.Pawn.Keys.ToolWielded, out var value) ? value : -1;
    }

    [Fact]
    public void ASwingHitsEnemiesAndNodesAheadThatTheToolIsGoodFor()
    {
        Pawn.Teleport(Middle, Quaternion.Identity);
        var (enemy, friend) = (DressedThug(new(0, 0, 1.5f)), DressedThug(new(0.8f, 0, 1.5f)));
        // Sharing the pawn's tags makes this thug a friend. The thug below stands behind the pawn,
        // so it must not be hit either.
        foreach (var tag in Pawn.Entity.Record.Tags) friend.Entity.Tags.Add(tag);
        DressedThug(new(0, 0, -1));
        var (crate, rock, barrier) = (Node(new(-1, 0, 1.5f), level: 1), Node(new(-1, 0, 2.5f), level: 2), Node(new(1, 0, 2.5f), level: 1));
        var crowbar = (ToolItemEntity)Get<Inventory>().Entity.Find("to-crowbar")!;
        barrier.RequiredEquipment = crowbar;
        Frames(3);
        // The rock needs level 2 and the barrier asks for the crowbar, so the first tool reaches
        // neither.
        Assert.Equal([enemy, crate], Tool.FindTargets());

        Pawn.Entity.Equipment.Replace(PawnEquipmentSlot.MainHand, crowbar);
        Frames(2);
        Assert.Equal([enemy, crate, rock, barrier], Tool.FindTargets());

        Pawn.Combat.GatherResources = false;
        Assert.Equal<ITarget>([enemy], Tool.FindTargets());
        // The wall stands at 0.8, between the pawn and the enemy at 1.5, and has to hide the last
        // target.
        Block(new(0, 1, 0.8f), new(4, 2, 0.2f)).Layer = Layers.Find("Obstacles");
        Frames(3);
        Assert.Empty(Tool.FindTargets());
    }

    /// <summary>
    /// Place is the foot of the node: the block is 1 high, so its centre is raised by half of that.
    /// </summary>
    private ResourceNode Node(Vector3 place, int level)
    {
        var block = Block(place + Vector3.UnitY / 2, new(0.3f, 1, 0.3f));
        block.Layer = Layers.Find("Attackables");
        return block.AddBareNode(level);
    }
}
