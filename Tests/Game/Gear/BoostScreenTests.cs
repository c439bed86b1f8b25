/*
 * Tests the screen that burns spare gear to raise the level of one piece. OpenBoost reaches it
 * through the inventory and returns the owned piece, whose level and stats are then compared with
 * the labels. The relay holds, refuses or loses the server's answer to show that a double press
 * burns once, a refusal burns nothing and a lost reply still ends in the server's state. Pieces
 * that are precious or better than the worn ones need a confirmation first.
 */
using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.UIManagement.Screens.Boost;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Gear;

public sealed class BoostScreenTests : GearTest
{
    private const string Burn = "Footer/Burn";
    private const string Boost = ServerRpcConstants.ItemUpgrades.START;

    /// <summary>
    /// Read from the open selection at each use, so a condition that is polled sees it change.
    /// </summary>
    private static int Selected => Find<BoostScreenInventorySelection>().SelectedItems.Count;

    [Theory]
    [InlineData("eq-street-torso worn", "eq-guard-feet", 2)]
    [InlineData("eq-street-torso rarity=rare level=2", "eq-guard-feet level=4; gear eq-guard-legs level=2", 7)]
    [InlineData("eq-watch rarity=rare level=13 worn", "eq-guard-feet; gear eq-guard-legs", 15)]
    public void ThePreviewIsWhatTheServerGrantsAndADoublePressBurnsOnce(string boosted, string burned, int level)
    {
        // The epic feet and legs are worn so that the burned pieces are no improvement. Otherwise
        // the screen would ask for consent and the burn would stop there.
        Play($"gear eq-guard-feet rarity=epic worn; gear eq-guard-legs rarity=epic worn; gear {boosted}; gear {burned}");
        var piece = OpenBoost(boosted.Split(' ')[0]);
        Press("Filters/Common");
        Seconds(2);
        // The preview is read before the burn and compared afterwards with the piece as the server
        // left it. The level label is cut at " +" to drop the gain behind it.
        var preview = (Read("Piece/Level").Split(" +")[0], Read("Experience/Text"), Sum("Piece/*/Power"), Sum("Stats/Stat1/Value"));

        // The answer is held back during both presses, so the second one arrives while the first
        // is still open.
        using (Relay.Hold(Boost)) PressTwice(Burn);
        RunUntil(() => Selected == 0);

        Assert.Single(Relay.Calls(Boost));
        // If the boosted piece is worn, no spare one may be left. If it is spare itself, it is the
        // one that remains.
        Assert.All(Owned.Spare, spare => Assert.Same(piece, spare));
        Assert.Equal(level, piece.Level);
        // Single demands exactly one stat besides power, the one that Stats/Stat1 shows.
        var stat = (int)piece.Stats.Single(pair => pair.Key != "power").Value.Value.Value;
        Assert.Equal(($"LVL {level} /{piece.MaxLevel}", GearTexts.Experience(piece), piece.Power, stat), preview);

        Press("Boost/*/Back");
        WaitFor("Figure/Power/Total");
        Assert.Equal($"{Owned.Worn.Sum(worn => worn.Power)}", Read("Figure/Power/Total"));
        Assert.Equal(Owned.Spare.Count(), Listed("Gear/Grid").Length);
    }

    [Fact]
    public void PickingStopsAtTheTopLevelPreciousPiecesNeedConsentAndARefusalBurnsNothing()
    {
        Play("gear eq-street-head level=7; gear eq-street-feet worn; gear eq-watch rarity=epic; gear eq-guard-legs; gear eq-guard-feet stars=2");
        var piece = OpenBoost("eq-street-head");
        // Burning with nothing selected must do nothing. The worn piece cannot be picked, and the
        // filters leave out the epic and the two-star piece.
        Press(Burn);
        PressCell("eq-street-feet");
        Press("Filters/TwoStars");
        Press("Filters/Epic");
        Assert.Equal(0, Selected);

        PressCell("eq-watch");
        // The epic watch alone lifts the piece to its top level, so the legs are no longer
        // accepted and the selection stays at one.
        PressCell("eq-guard-legs");
        Assert.Equal(1, Selected);
        Assert.Contains("MAX LVL REACHED", Texts());

        Press(Burn);
        Press("BoostScreenWarning/*/Cancel");
        Assert.Empty(Relay.Calls(Boost));
        Assert.Equal(1, Selected);

        // The refusal is not disposed, so it stays in force until the test ends.
        Relay.Refuse(Boost);
        Press(Burn);
        Press("BoostScreenWarning/*/Continue");
        RunUntil(() => Selected == 0);
        TakeErrors();
        Assert.Equal((7, 5), (piece.Level, Owned.All.Count()));
        // The worn feet are listed last, although they cannot be chosen.
        Assert.Equal(["eq-watch", "eq-guard-feet", "eq-guard-legs", "eq-street-feet"], Listed("Choices/Grid"));
    }

    [Fact]
    public void WhatIsBetterThanWhatHeWearsComesLateAndBurnsOnlyWithConsent()
    {
        Play("""
            gear eq-street-head worn; gear eq-street-feet level=2 worn; gear eq-guard-legs; gear eq-street-feet level=3
            gear eq-guard-feet rarity=rare; gear eq-street-feet
            """);
        OpenBoost("eq-street-head");
        // The plain feet come first, as they are worse than the worn ones of level 2. The rare
        // feet, the feet of level 3 and the legs, for which nothing is worn, follow as better.
        Assert.Equal(["eq-street-feet", "eq-guard-feet", "eq-street-feet", "eq-guard-legs"], Listed("Choices/Grid")[..4]);
        Assert.Equal(3, Texts("Choices/Grid").Count(text => text == "Better"));

        Press("Filters/Common");
        Press(Burn);
        Seconds(0.5f);
        // The filter picks all three common pieces, but the warning names just the two that are
        // better than the worn gear.
        Assert.Equal(["eq-guard-legs", "eq-street-feet"], Listed("BoostScreenWarning").Order());
        PressKey(Engine.Key.Space);
        Seconds(1);
        Assert.Empty(Relay.Calls(Boost));

        Press("Filters/Common");
        // PressCell takes the first cell with this id, which is the plain piece, so the burn
        // passes without a warning.
        PressCell("eq-street-feet");
        Press(Burn);
        RunUntil(() => Owned.Spare.Count() == 3);
        Assert.All(Owned.Spare, spare => Assert.True(Owned.IsBetterThanWorn(spare)));
    }

    [Fact]
    public void AfterALostReplyTheScreenShowsWhatTheServerDid()
    {
        Play("gear eq-street-head; gear eq-guard-legs");
        OpenBoost("eq-street-head");
        PressCell("eq-guard-legs");
        // The server carries out the burn but its answer is lost, so the screen has to find out
        // the new level and the missing legs by itself.
        Relay.Lose(Boost);
        Press(Burn);
        Press("BoostScreenWarning/*/Continue");
        RunUntil(() => Listed("Choices/Grid").Length == 0);
        TakeErrors();
        Assert.StartsWith("LVL 2", Read("Piece/Level"));
    }

    /// <summary>
    /// Returns the first owned piece with the id, so the id should be unique among the pieces of a
    /// test that uses the result.
    /// </summary>
    private static EquipmentItemEntity OpenBoost(string id)
    {
        OpenScreen<InventoryScreen>();
        PressCell(id);
        Press("SelectedItem/*/Boost");
        Seconds(0.5f);
        return Piece(id);
    }

    /// <summary>Reads "20 +5" as 25.</summary>
    private static int Sum(string path) => Read(path).Split('+').Sum(int.Parse);
}
