/*
 * Plays the game and checks two things that outlive the moment: the event file in the data folder
 * and the question for a rating. The first test reads the file back after objectives were
 * completed and claimed. The second restarts the game to see that the question is not repeated.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json.Nodes;
using Engine;
using PlexoraSpace;
using Tarnwick.Ads;
using Tarnwick.Objectives;

namespace Tarnwick.Tests.Services;

public sealed class GameAnalyticsTests : GameTest
{
    [Fact]
    public void APlayCanBeFollowedInTheEventFileWhichHoldsNoKey()
    {
        Play();
        var settings = PlexoraSettings.Current;
        PlayerPawn.SkinHandler.Change(Content.Get<SceneObject>("Templates/Skins/Thug"));
        var objectives = Get<ObjectiveService>();
        // This objective is started, completed and claimed, and still must leave no trace in the
        // events. "c1-coins" is not started here, yet its start has to be reported before its
        // completion.
        Get<ObjectiveTrackerManager>().Start(objectives.Get("warehouse-loot")!, []);
        foreach (var id in (string[])["warehouse-loot", "c1-coins"])
        {
            Wait(objectives.Complete(objectives.Get(id)!, default));
            Wait(objectives.Claim(objectives.Get(id)!, default));
        }
        // The event puts both keys into its own context, and the file must hold "(hidden)" in
        // place of each. It is sent last so that it can be found as the last line.
        Plexora.SendEvent("careless", $"{settings.AppToken} {settings.GameId}");

        var lines = File.ReadAllLines(Path.Combine(App.DataFolder, "events.jsonl"));
        var events = lines.Select(line => JsonNode.Parse(line)!).Select(sent => $"{sent["event"]} {sent["context"]}").ToList();
        Assert.StartsWith("app_start", events[0]);
        Assert.Contains("ScreenOpen GameplayScreen", events);
        Assert.Single(events, sent => sent.StartsWith("game_start", StringComparison.Ordinal));
        const string objectiveContext = """{"ObjectiveID":"c1-coins","ToolLVL":1}""";
        Assert.Equal(
            [$"ObjectiveStarted {objectiveContext}", "level_start c1-coins", $"ObjectiveCompleted {objectiveContext}", "level_complete c1-coins"],
            events.Where(sent => sent.Contains("c1-coins", StringComparison.Ordinal)));
        Assert.DoesNotContain(events, sent => sent.Contains("warehouse-loot", StringComparison.Ordinal));
        Assert.Equal("careless (hidden) (hidden)", events[^1]);
    }

    [Fact]
    public void ThePlayerIsAskedForARatingOncePerInstallation()
    {
        // The opener is static and would outlast this test, so the old one is kept and put back
        // after the press.
        var (opened, opener) = (new List<string>(), App.AddressOpener);
        Play();
        App.AddressOpener = opened.Add;
        // Asked twice, there must be one window: a second one would still be shown after the
        // button has closed the first.
        Get<AdsManager>().ShowRateUs();
        Get<AdsManager>().ShowRateUs();
        PressText("RATE IT");
        App.AddressOpener = opener;
        Assert.StartsWith(Server.Address.ToString(), Assert.Single(opened));
        Seconds(1);
        Assert.Null(Shown("RateUs"));

        RestartGame();
        Get<AdsManager>().ShowRateUs();
        Seconds(1);
        Assert.Null(Shown("RateUs"));
    }
}
