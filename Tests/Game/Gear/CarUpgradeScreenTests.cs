/*
 * Tests the garage screen where the van gains levels for money and stars for stone. OpenGarage
 * goes there through the inventory and returns the entity that the screen shows, so later reads
 * see its new state. The relay's record of calls shows that a double press pays once and that a
 * step that is not open stays on the client.
 */
using System;
using System.Linq;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Screens.CarUpgrade;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Gear;

public sealed class CarUpgradeScreenTests : GearTest
{
    private const string Upgrade = "Footer/Upgrade";
    private const string Call = ServerRpcConstants.ItemUpgrades.START;

    [Fact]
    public void TheVanGainsALevelThenAStarAndADoublePressPaysOnce()
    {
        Play("objective c3-wheels; gear veh-ventura level=4; have cur-money 1000; have res-stone 25");
        var van = OpenGarage();
        // The label shows what the player has and then the price. One step therefore leaves 1000 -
        // 300 = 700.
        Assert.Equal("Level up 1000/300", Read($"{Upgrade}/Body/Text"));
        using (Relay.Hold(Call)) PressTwice(Upgrade);
        RunUntil(() => Text("Progress/Level") == "Level 5");
        Assert.Single(Relay.Calls(Call));
        Assert.Equal(700, Get<Inventory>().Entity.Find("cur-money")!.Count);

        // The refused star must cost nothing, so the label still reads 25 of 20 stone.
        using (Relay.Refuse(Call))
        {
            Press(Upgrade);
            RunUntil(() => Texts().Contains("failed"));
        }
        TakeErrors();
        Assert.Equal("Star up 25/20", Read($"{Upgrade}/Body/Text"));

        // The promised capacity is worked out before the step, because afterwards the entity
        // already contains the gain.
        var promised = van.Capacity + int.Parse(Read("StarUp/Value"));
        Press(Upgrade);
        RunUntil(() => van.StarLevel == 1);
        Seconds(0.2f);
        Assert.Equal($"{promised}", Read("Stats/Capacity/Value"));
        // The star was paid in stone, so the 700 are untouched. Only after it does the button
        // offer the next level.
        Assert.Equal("Level up 700/375", Read($"{Upgrade}/Body/Text"));
    }

    [Theory]
    [InlineData("level=15 stars=2", "Maxed out")]
    [InlineData("level=1", "level 1 required")]
    [InlineData("level=3", "not enough money")]
    public void AStepThatIsNotOpenIsRefusedWithoutACall(string van, string refusal)
    {
        Play($"objective c3-wheels; gear veh-ventura {van}; have cur-money 100");
        OpenGarage();
        Press(Upgrade);
        // Compared by its end, so the text in front of the reason may differ. The reason is also
        // passed along to the wait.
        RunUntil(() => Texts().Any(text => text.EndsWith(refusal, StringComparison.Ordinal)), refusal);
        Assert.Empty(Relay.Calls(Call));
    }

    private static VehicleItemEntity OpenGarage()
    {
        OpenScreen<InventoryScreen>();
        Press("Figure/Vehicle");
        Seconds(0.5f);
        return Find<CarUpgradeScreen>().VehicleEntity;
    }
}
