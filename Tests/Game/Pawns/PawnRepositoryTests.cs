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
}
