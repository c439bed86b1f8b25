/*
 * Checks which place the objective arrow points at while the player lacks something. Play starts a
 * game from a line of commands, the test lets time pass or works the screens, and Marked then
 * turns the nearest shown marker into the name of the level object beside it. The tests therefore
 * compare names of places, not markers. The later tests change the inventory, the workshop or the
 * level in between and expect the arrow to follow.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;

namespace Tarnwick.Tests.Objectives;

/// <summary>While the player lacks what the story's objective takes, the arrow leads there first.</summary>
public sealed class ObjectiveSuppliesTests : GameTest
{
    /// <summary>
    /// Ends with a separator, so a case can append its own commands directly.
    /// </summary>
    private const string Workshop = "chapter 2; feature workshop; object town-workshop-zone 1; ";

    private static WorkshopService Workshops => Get<WorkshopService>();

    /// <summary>The name of what stands where the nearest marker is.</summary>
    private static string Marked
    {
        get
        {
            // Of several shown markers, the one closest to the player counts. With none shown,
            // MinBy gives null and the next line throws, so a test has to give the marker time to
            // appear.
            var marker = FindAll<Objective>().Where(marker => marker.Shown).MinBy(marker => Vector3.Distance(marker.Transform.Position, PlayerPosition))!;
            // The name comes from the level object closest to the marker, not from the marker
            // itself. A BusinessComponent is passed over, so it can't stand in for the place a
            // test names.
            return FindAll<Transform>().Where(place => place.Object.Get<ILevelObject>() is not (null or BusinessComponent))
                .MinBy(place => Vector3.Distance(place.Position, marker.Transform.Position))!.Name;
        }
    }

    /// <summary>
    /// The c2-diner cases follow one chain of supplies: no wood leads to a tree, 18 wood to the
    /// saw, 5 planks to the diner. With the planks in hand but no money, the idle bakery comes
    /// first.
    /// </summary>
    [Theory]
    [InlineData("story before c1-scrap; cutscene all; have res-scrap 0", "Scrap")]
    [InlineData(Workshop + "story before c2-planks; have res-wood 18", "Saw")]
    [InlineData(Workshop + "story before c2-planks; have res-wood 18; craft rec-planks 5", "Saw")]
    [InlineData(Workshop + "story before c2-diner; have res-wood 0", "Tree")]
    [InlineData(Workshop + "story before c2-diner; have res-wood 18", "Saw")]
    [InlineData(Workshop + "story before c2-diner; have res-planks 5", "Diner")]
    [InlineData(Workshop + "story before c2-diner; have res-planks 5; have cur-money 0; business bus-bakery 1 idle=900", "Bakery")]
    [InlineData("chapter 3; story before c3-road; have res-stone 0", "Rock")]
    [InlineData("chapter 3; story before c3-road; have res-stone 27", "Road")]
    public void TheArrowLeadsToWhatIsLackingFirst(string savedGame, string place)
    {
        Play(savedGame);
        Seconds(2);
        Assert.StartsWith(place, Marked);
    }

    /// <summary>No level has such goods lying about so far, so the scrap heaps give planks here.</summary>
    [Fact]
    public void WhatLiesInTheStreetIsTakenAndNotMade()
    {
        Play(Workshop + "story before c2-diner; have res-wood 0");
        foreach (var heap in FindAll<ResourceNode>().Where(node => node.Name.StartsWith("Scrap", StringComparison.Ordinal)))
            heap.Items[0] = new ItemContainer(new ItemId("res-planks"), 1);
        // The heaps were changed directly, after the game had loaded. Taking a coin changes the
        // inventory once more before the marker is read.
        Get<Inventory>().Remove(new ItemContainer(new ItemId("cur-money"), 1));
        Seconds(2);
        Assert.StartsWith("Scrap", Marked);
    }

    /// <summary>The craft window proposes half of what the player can make.</summary>
    [Theory]
    [InlineData(Workshop + "have res-wood 0; objective c2-junk progress=4", "rec-planks", "Diner")]
    [InlineData("chapter 3; story before c3-tool; workshop 2; have res-scrap 18", "rec-steel", "ToolBench")]
    [InlineData("chapter 5; workshop 3; story before c5-riot; objective c5-riot progress=1; have res-stone 0", "rec-asphalt", "Potholes")]
    public void TheFirstBatchOfEachKindIsEnoughAsProposed(string savedGame, string recipeId, string next)
    {
        Play(savedGame);
        var recipe = Get<WorkshopRecipeRepository>().Get(recipeId)!;
        // Two of the saved games start with none of a resource, so the test waits for the recipe's
        // inputs instead of expecting them at once.
        RunUntil(() => recipe.Input.All(line => Get<Inventory>().Enough(line)));
        OpenScreen<WorkshopScreen>().OpenRecipe(recipe.Output.Items[0]);
        // No amount is set before this, so the craft runs with whatever the window proposes.
        Press("WorkshopCraft/*/Craft");
        // The craft must be running before the minute is skipped, or that time would pass without
        // it and the claim would come too early.
        RunUntil(() => Workshops.Get().ActiveWorkspaces.Any());
        SkipTime(TimeSpan.FromMinutes(1));
        Wait(Workshops.ClaimAsync(Workshops.Get().Workspaces[0], default));
        OpenScreen<GameplayScreen>();
        // Exists is asked first because Marked throws while no marker is shown.
        RunUntil(() => FindAll<Objective>().Exists(marker => marker.Shown) && Marked == next);
    }

    /// <summary>The town loads while the map still hides it.</summary>
    [Fact]
    public void TheArrowStillLeadsThereAfterARun()
    {
        Play("everything open; chapter 3; story before c3-road; have res-stone 0");
        RunPlayer.Start("heist-depot");
        Press("Run/Leave");
        Press("Window/Finish");
        Press("Buttons/Back");
        Press("OverviewScreen/Map");
        Press("OverviewScreen/Close");
        WaitFor("Town/Overview");
        // The arrow is measured from the player's position, so the test first waits until he is
        // back in the street.
        RunUntil(() => Get<PlayerPlaceService>().FreeInStreet);
        Seconds(2);
        Assert.StartsWith("Rock", Marked);
    }

    [Fact]
    public void WhoeverHasFelledEnoughTreesIsSentBackToTheSaw()
    {
        Play(Workshop + "story before c2-planks; have res-wood 9");
        Seconds(2);
        Press("Tile/Body/Showcase");
        RunUntil(() => Texts().Contains("Wood first"));
        // This copies the position, so the walk keeps its goal even when the marker moves on to
        // the saw.
        var tree = FindAll<Objective>().Find(marker => marker.Shown)!.Transform.Position;
        WalkTo(tree, within: 1.4f);
        RunUntil(() => Marked == "Saw");
    }
}
