/*
 * Checks that worn gear stays the same in four places: the server's slots, the player's stats, the
 * mesh of the skin and the objects in the scene. The tests equip and unequip through the service,
 * then compare the damage with the pieces' own modifiers plus the set bonus, and the vertex count
 * with the sum of the worn meshes. Refused and lost calls are played in between, to show that the
 * client ends with what the server holds.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Economy.Misc;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Utility.Constants;
using Utility.Exceptions;

namespace Tarnwick.Tests.Economy;

public sealed class EquipmentTests : ItemTest
{
    /// <summary>
    /// Worn pieces are merged into the first renderer's mesh, so its vertex count tells which gear
    /// is really on the body.
    /// </summary>
    private static int Vertices => PlayerPawn.SkinHandler.Skin!.Renderers[0].SharedMesh!.Vertices.Length;

    [Fact]
    public void APieceThatNobodyOwnsIsShownAsItWouldCome()
    {
        Play("gear eq-street-badge");
        var (owned, shown) = (Owned<EquipmentItemEntity>("eq-street-badge"), Get<ItemRepository>().Get<EquipmentItemEntity>(new ItemId("eq-street-badge"))!);
        Assert.Equal((owned.Level, owned.Power, owned.Stats.Count), (shown.Level, shown.Power, shown.Stats.Count));
        var epic = (EquipmentItemEntity)Get<ItemRepository>().GetSample(shown, Content.Get<Rarity>("Records/Rarities/Epic"))!;
        // The sample starts at level 1 whatever its rarity, and epic doubles the power of the
        // owned piece.
        Assert.Equal((1, 2 * owned.Power), (epic.Level, epic.Power));
        Assert.NotEqual(shown.Sprite, epic.Sprite);
    }

    [Fact]
    public void GearShowsOnThePlayerWithItsSetBonusAlsoAfterARestart()
    {
        Play("gear eq-street-head; gear eq-street-torso; gear eq-street-legs; gear eq-street-badge; gear eq-guard-head");
        var (bare, events) = (Vertices, new List<string>());
        Equipment.OnEquipped += item => events.Add("+" + item.Id.RecordId);
        Equipment.OnUnequipped += item => events.Add("-" + item.Id.RecordId);
        (string Id, int DamageBonus)[] steps =
            [("eq-street-head", 0), ("eq-street-torso", 5), ("eq-street-legs", 5), ("eq-street-badge", 20), ("eq-guard-head", 5)];
        // Two or three street pieces add 5 damage and four add 20. The guard helmet then takes the
        // place of the street cap, which leaves three pieces and brings the bonus back to 5.
        foreach (var (id, bonus) in steps)
        {
            Wait(Equipment.EquipAsync(Owned<EquipmentItemEntity>(id), default));
            AssertWorn(bonus);
        }
        // A swap reports the piece that leaves the slot before the one that enters it.
        Assert.Equal(["-eq-street-head", "+eq-guard-head"], events[^2..]);

        using (Relay.Refuse(ServerRpcConstants.Equipment.REMOVE))
            Assert.Throws<RpcException>(() => Wait(Equipment.UnequipAsync(Owned<EquipmentItemEntity>("eq-street-legs"), default)));
        Seconds(0.5f);
        // The removal was refused, so the legs stay on and three street pieces still give 5.
        AssertWorn(5);
        // The server puts the cap on, but its reply is lost, and so is the reading of the slots
        // that follows. The client can learn of the cap only from a later reading, after both
        // blocks have ended.
        using (Relay.Lose(ServerRpcConstants.Equipment.EQUIP))
        using (Relay.Lose(ServerRpcConstants.Equipment.LIST))
        {
            Assert.Throws<RpcException>(() => Wait(Equipment.EquipAsync(Owned<EquipmentItemEntity>("eq-street-head"), default)));
            RunUntil(() => TakeErrors().Any(line => line.Message.Contains(ServerRpcConstants.Equipment.LIST)), "the slots to be read in vain");
        }
        RunUntil(() => events[^1] == "+eq-street-head", "the cap that the server has put on");

        RestartGame();
        // The cap is back beside torso, legs and badge, so four street pieces and their bonus of
        // 20 must survive the restart.
        Assert.Equal(4, Equipment.GetEquippedItems().OfType<EquipmentItemEntity>().Count());
        AssertWorn(20);
        Assert.Equal(Stat("max-hp"), PlayerPawn.Entity.Traits.Hp.Value);

        foreach (var piece in Equipment.GetEquippedItems().OfType<EquipmentItemEntity>()) Wait(Equipment.UnequipAsync(piece, default));
        // With nothing worn, the mesh is as it was at the start, and the base values of 15 damage
        // and 100 health are left, without any remains of modifiers.
        Assert.Equal((bare, 15, 100), (Vertices, Stat("damage"), Stat("max-hp")));

        // Expected damage is the base of 15, the damage modifiers of the worn pieces and the set
        // bonus. The mesh is awaited because it changes some time after the data.
        void AssertWorn(int damageBonus)
        {
            var worn = Equipment.GetEquippedItems().OfType<EquipmentItemEntity>().ToArray();
            RunUntil(() => Vertices == bare + worn.Sum(piece => piece.Mesh!.Vertices.Length), "the gear on the skin");
            var own = worn.SelectMany(piece => piece.Modifiers).Where(modifier => modifier.Stat.Id == "damage").Sum(modifier => modifier.Value.Value);
            Assert.Equal(15 + own + damageBonus, Stat("damage"));
        }
    }

    [Fact]
    public void ItemObjectsFollowTheDataTheSkinAndTheSilhouette()
    {
        Play("gear eq-street-head");
        var (data, objects) = (PlayerPawn.Entity.Equipment, PlayerPawn.Equipment);
        Assert.Equal(Get<LevelManager>().Active!.GetVehicleSpawnPoint("veh-ventura").Position, Find<Vehicle>().Transform.Position);
        Assert.Equal((Silhouettes.Layer, 0), (Layer<Tool>(), Layer<Vehicle>()));
        // Only the tool was on the silhouette layer, and it must go back to layer 0.
        Get<PlayerSpawner>().Player!.DisableSilhouette("Cutscene");
        Assert.Equal(0, Layer<Tool>());

        // The template of gear has not been loaded yet, so it arrives after the cap was taken off again.
        data.Add(Owned<EquipmentItemEntity>("eq-street-head"));
        data.Remove(PawnEquipmentSlot.Head);
        Seconds(0.5f);
        Assert.False(objects.Contains(PawnEquipmentSlot.Head));

        PlayerPawn.SkinHandler.Change(Content.Get<SceneObject>("Templates/Skins/Thug"));
        Frames(3);
        // Changing the skin must move the tool to the new holster. Assert.Single also catches a
        // second copy, or one lost with the old skin.
        Assert.Same(PlayerPawn.SkinHandler.Skin!.HolsterPoint, Assert.Single(PlayerPawn.Object.GetAllInChildren<Tool>()).Transform.Parent);
        Assert.Single(FindAll<Vehicle>());

        // Other pawns may carry items of the same type, so only the player's counts, and Single
        // fails if there isn't exactly one.
        static int Layer<T>() where T : EquipableItem =>
            FindAll<T>().Single(item => item.Pawn == PlayerPawn).Object.GetInChildren<MeshRenderer>()!.Object.Layer;
    }
}
