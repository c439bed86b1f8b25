/*
 * Tests the inventory page: putting gear on, sorting and badges, the card of a selected piece, and
 * the layout in different windows. Gear is set up by Play, and labels are compared with values
 * read from the same entities the game uses. The layout tests resize the window and let two frames
 * pass before they measure. The last test opens the page repeatedly and counts the pooled objects
 * that remain in use.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Tests.Gear;

public sealed class InventoryScreenTests : GearTest
{
    private const string Equip = "SelectedItem/*/Equip";

    [Fact]
    public void APieceThatIsPutOnShowsOnTheFigureAndInTheStreetWithItsPowerAndSetBonus()
    {
        Play("gear eq-street-head worn; gear eq-street-torso rarity=epic");
        // The damage is noted before the jacket is put on, as the later label is checked as a gain
        // over it.
        var (jacket, damage) = (Piece("eq-street-torso"), PlayerPawn.Entity.Traits.Damage!.Value);
        Press("Gameplay/*/Gear");
        Seconds(0.5f);
        var figure = Find<CharacterPreviewPanel>().Target!;
        // Mesh sizes are taken for the figure on the page and for the player in the street,
        // because both must change with the jacket.
        var (heading, onFigure, inStreet) = (figure.Transform.Rotation, Vertices(figure), Vertices(PlayerPawn.Object));
        Swipe(Middle("Figure/Character"), Middle("Figure/Character") + new Vector2(60, 0));
        Assert.NotEqual(heading, figure.Transform.Rotation);

        PressCell("eq-street-torso");
        // The popup counts the worn street cap but not yet the selected jacket.
        Assert.Equal("Equipped 1/6", Text("Set/Content/Equipped"));
        Press(Equip);
        WaitFor("CombatPowerFeedback/*/Value");

        // The slot was empty, so the change equals the jacket's whole power.
        Assert.Equal($"{jacket.Power}", Read("CombatPowerFeedback/*/Value"));
        Assert.Equal($"{jacket.Power + Piece("eq-street-head").Power}", Read("Figure/Power/Total"));
        // A piece need not have rolled damage, in which case it adds zero. The five added below is
        // the set bonus, which the second street piece brings.
        var rolled = jacket.Attributes.GetValueOrDefault("damage")?.Value.Value ?? 0;
        Assert.Equal($"{damage + rolled + 5}", Read("Power/Damage/Value"));
        Assert.Equal("+5", Read("SetBonuses/First/Value"));
        Assert.Empty(Listed("Gear/Grid"));
        Assert.Equal(0, Get<Corvane.Breadcrumbs.BreadcrumbSystem>().GetValue("Inventory.Items"));
        // Each figure has one skinned mesh, which must grow by exactly the vertices of the epic
        // jacket.
        var epic = Content.Get<Mesh>("Models/Gear/StreetJacket/Epic").Vertices.Length;
        Assert.Equal((onFigure + epic, inStreet + epic), (Vertices(figure), Vertices(PlayerPawn.Object)));

        // The worn jacket has to be back on the player after a restart, without opening the page.
        RestartGame();
        Assert.Equal(inStreet + epic, Vertices(PlayerPawn.Object));
    }

    [Fact]
    public void ARefusedSwapKeepsThePopupOpenAndAGrantedOneShowsTheNetChange()
    {
        Play("gear eq-street-head worn; gear eq-guard-head rarity=rare");
        OpenScreen<InventoryScreen>();
        PressCell("eq-guard-head");
        // A refusal must leave both the worn piece and the popup as they are, since Equip is
        // pressed again right after it.
        using (Relay.Refuse(ServerRpcConstants.Equipment.EQUIP))
        {
            Press(Equip);
            RunUntil(() => Texts().Contains("failed"));
        }
        TakeErrors();
        Assert.Equal([Piece("eq-street-head")], Owned.Worn);

        using (Relay.Hold(ServerRpcConstants.Equipment.EQUIP)) PressTwice(Equip);
        WaitFor("CombatPowerFeedback/*/Value");
        Seconds(0.4f);
        // One refused and one granted call make two. The second press during the held answer adds
        // none.
        Assert.Equal(2, Relay.Calls(ServerRpcConstants.Equipment.EQUIP).Length);
        // The slot was taken, so the feedback shows the new power less the old.
        Assert.Equal($"{Piece("eq-guard-head").Power - Piece("eq-street-head").Power}", Read("CombatPowerFeedback/*/Value"));
        Assert.Equal(["eq-street-head"], Listed("Gear/Grid"));
        RunUntil(() => Get<ScreenManager>().Active!.Popups.Empty);
    }

    [Fact]
    public void TheListsSortPageAndKeepTheirBadges()
    {
        Play("gear eq-street-head; gear eq-watch stars=2; gear eq-guard-feet rarity=epic; gear eq-guard-head rarity=rare; have res-wood 7");
        var badges = Get<Corvane.Breadcrumbs.BreadcrumbSystem>();
        var screen = OpenScreen<InventoryScreen>();
        // The same four pieces in the order of each sort mode: by rarity, by slot and by stars.
        // Sorting must not change the badge count.
        string[][] orders =
        [
            ["eq-guard-feet", "eq-guard-head", "eq-watch", "eq-street-head"],
            ["eq-guard-head", "eq-street-head", "eq-guard-feet", "eq-watch"],
            ["eq-watch", "eq-guard-feet", "eq-guard-head", "eq-street-head"],
        ];
        foreach (var order in orders)
        {
            Assert.Equal(order, Listed("Gear/Grid"));
            Assert.Equal(3, badges.GetValue("Inventory.Items"));
            Press("Actions/Sort");
        }

        PressCell("eq-guard-feet");
        // The third press of Sort has led back to the first order, where the feet come first.
        // Previous therefore wraps around to the last piece, the cap, and then reaches the watch,
        // which belongs to no set.
        foreach (var (arrow, name, hasSet) in new[] { ("Previous", "Street cap", true), ("Previous", "Golden watch", false), ("Next", "Street cap", true) })
        {
            Press($"Arrows/{arrow}");
            Seconds(0.3f);
            Assert.Equal((name, hasSet), (Text("About/Name"), Shown("Set/Content") is not null));
        }
        Press("Window/Close");

        Press("Tabs/ResourcesTab");
        Assert.Equal(["res-wood"], Listed("Resources/Grid"));
        Assert.Equal(1, badges.GetValue("Inventory.Resources"));
        // The badge of the resources is cleared when their tab is left, not when it is opened.
        Press("Tabs/GearTab");
        Assert.Equal(0, badges.GetValue("Inventory.Resources"));

        // The list in the context is empty, so the popup cannot find its piece. It has to log one
        // error and close, and taking that error keeps the test from failing at the end.
        var missing = new SelectedItemPopupContext([], Piece("eq-watch"), Owned.All.FirstPerSlot());
        screen.Popups.Open<SelectedItemPopup>(new OpenRequest { Context = missing });
        Seconds(1);
        Assert.Contains("Selected item was not found", Assert.Single(TakeErrors()).ToString());
        Assert.True(screen.Popups.Empty);
    }

    [Fact]
    public void TheCardOfAPieceWithoutASetHasOneColumnInEveryWindow()
    {
        Play("gear eq-street-head; gear eq-watch");
        OpenScreen<InventoryScreen>();
        PressCell("eq-street-head");
        var card = Find<SelectedItemSetEffects>().RectTransform;
        var withSet = card.Size;
        // With two pieces, one turn leads from the cap to the watch and the next one back. The
        // card stays the same object, so its size can be read again.
        Turn();
        var without = card.Size;
        Assert.True(without.X < withSet.X);

        Window.Resize(720, 1280);
        Frames(2);
        Assert.Equal(without, card.Size);
        Turn();
        // In the upright window the set makes the card taller, while in the wide one it makes it
        // wider.
        Assert.True(without.Y < card.Size.Y);
        Window.Resize(1280, 720);
        Frames(2);
        Assert.Equal(withSet, card.Size);

        static void Turn()
        {
            Press("Arrows/Next");
            Seconds(0.5f);
        }
    }

    [Fact]
    public void TheGridEndsWithAWholeRowInEveryWideWindow()
    {
        Play("gear eq-street-head");
        OpenScreen<InventoryScreen>();
        var view = Find<ItemGrid>().Get<ScrollView>()!.View;
        // The first size comes again at the end, so the layout also has to recover from the
        // changes in between.
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (1024, 768), (1200, 1000), (1280, 720)])
        {
            Window.Resize(width, height);
            Frames(2);
            var edges = view.GetScreenRect();
            Assert.DoesNotContain(view.Object.GetAllInChildren<ItemElement>(), cell => IsCut(cell, edges.Min.Y) || IsCut(cell, edges.Max.Y));
        }

        // The box is shrunk by one on each side, so a cell that just touches the edge does not
        // count as cut. A cell from 100 to 200 is tested as 101 to 199, and an edge at 200 passes.
        static bool IsCut(ItemElement cell, float edge) => cell.RectTransform.GetScreenRect().Grow(-1) is var box && box.Min.Y < edge && edge < box.Max.Y;
    }

    [Fact]
    public void APageThatWasOpenedTenTimesKeepsNoFigures()
    {
        Play("gear eq-street-head worn");
        int[] inUse = [.. Enumerable.Range(0, 10).Select(_ => OpenAndClose())];
        // The first count is taken after a full round, so objects that stay in use from the first
        // opening do not matter. Anything left behind by each later round would make the last
        // count larger.
        Assert.Equal(inUse[0], inUse[^1]);

        static int OpenAndClose()
        {
            OpenScreen<InventoryScreen>();
            Seconds(0.5f);
            PressKey(Key.Escape);
            Seconds(1);
            return Get<PoolManager>().Pools.Values.Sum(pool => pool.ActiveObjects);
        }
    }

    /// <summary>
    /// Looks at the first skinned renderer below the figure and expects it to have a mesh.
    /// </summary>
    private static int Vertices(SceneObject figure) => figure.GetInChildren<SkinnedRenderer>()!.SharedMesh!.Vertices.Length;
}
