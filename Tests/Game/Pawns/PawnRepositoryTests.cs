using System;
using System.Collections.Generic;
using Corvane.Traits.Modifiers;
using Corvane.Traits.Stats;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Server.Equipments;
using Tarnwick.Server.Inventory;

namespace Tarnwick.Tests.Pawns;

public sealed class PawnRepositoryTests : PawnTest
{
    [Fact]
    public void EntitiesLastUntilTheNextLevel()
    {
        var (pawns, id) = (Get<PawnRepository>(), new PawnId("Thug", "1"));
        var first = pawns.Get(id);
        Assert.Same(first, pawns.Get(new PawnId("Thug#1")));
        Assert.NotSame(first, pawns.Get(new PawnId("Thug", "2")));
        ReloadLevel();
        Assert.NotSame(first, pawns.Get(id));

        Assert.Null(pawns.Get(new PawnId("Ghost")));
        Assert.Contains("Pawn record Ghost was not found in asset database.", Assert.Single(TakeErrors()).Message);
    }

    [Fact]
    public void OnlyThePlayerPutsOnWhatTheServerSaysAndSkipsWhatIsMissing()
    {
        var helmet = new Helmet();
        Get<InventorySystem>()
            .Update(new Dictionary<string, InventoryItemPayload> { ["h1"] = InventoryItemPayload.Empty with { Id = "helmet", InstanceId = "h1", Count = 1 } });
        var worn = new EquipmentSystem { Equipment = new Dictionary<int, string> { [99] = "h1", [4] = "lost", [3] = "h1" } };
        var game = Container("Game")!;
        var pawns = game.Create<PawnRepository>(worn, game.Create<ItemRepository>((object)new IItemRepository[] { helmet }));

        Assert.Equal(40, pawns.Get(new PawnId("Thug"))!.Traits.MaxHp!.Value);
        var player = pawns.Get(new PawnId(Get<AssetManager>().References.PlayerRecord.Id))!;
        Assert.Contains("Missing item with instanceId: lost", Assert.Single(TakeErrors()).Message);
        Assert.True(player.Equipment.TryGet(PawnEquipmentSlot.Head, out _));
        Assert.Equal(110, player.Traits.MaxHp!.Value);
        helmet.Upgrade();
        Assert.Equal(120, player.Traits.MaxHp.Value);
    }

    [Fact]
    public void WhatThePlayerHoldsSharesItsSilhouetteButItsCarIsParked()
    {
        var level = Get<LevelManager>().Active!;
        var (tool, car) = (Equip<EquipableItem>(PawnEquipmentSlot.MainHand), Equip<Vehicle>(PawnEquipmentSlot.Vehicle));
        Assert.Equal((Silhouettes.Layer, 0), (tool.Object.Layer, car.Object.Layer));
        Assert.Equal(level.GetVehicleSpawnPoint("car")!.Position, car.Transform.Position);
        Player.DisableSilhouette("Cutscene");
        Assert.Equal(0, tool.Object.Layer);

        static T Equip<T>(PawnEquipmentSlot slot) where T : EquipableItem
        {
            var item = new SceneObject("Item").Add<MeshRenderer>().Object.Add<T>();
            item.Construct(Pawn, new Helmet());
            Pawn.Equipment.Put(slot, item);
            return item;
        }
    }

    /// <summary>An item, and the kind that has only it.</summary>
    private sealed class Helmet() : ItemEntity(new ItemDescription(new ItemId("helmet", "h1"), "", "", default)), IEquipmentEntity, IItemRepository
    {
        private int _level = 1;

        public event Action<IEquipmentEntity>? OnUpgrade;

        public PawnEquipmentSlot Slot => PawnEquipmentSlot.Head;

        public IReadOnlyList<StatModifier> Modifiers =>
            [new(Content.Get<StatRecord>("Records/Stats/MaxHp"), new Modifier(ModifierType.Constant, Corvane.Traits.Stats.ValueType.Integer, _level * 10))];

        public IReadOnlyDictionary<string, IItemEntity> Values => new Dictionary<string, IItemEntity> { [Id] = this };

        public void Upgrade()
        {
            _level++;
            OnUpgrade?.Invoke(this);
        }

        public bool Holds(ItemRecord record) => false;
        public IItemEntity Get(ItemId id) => this;
        public IItemEntity Get(ItemId id, InventoryItemPayload item) => this;
        public void Patch(IItemEntity entity, InventoryItemPayload item) { }
    }
}
