using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Power;
using Tarnwick.Server.Chapters;
using Tarnwick.UIManagement.Popups.CityLevelEnded;

namespace Tarnwick.Tests.Story;

/// <summary>
/// Plays the whole story from a new account, with the mouse alone. A picture of each objective and the figures of each chapter are kept
/// in artifacts/pictures/campaign. See the workbench's README for the other ways to play.
/// </summary>
public sealed class CampaignTests : GameTest
{
    private const float LongestObjective = 1500;
    private const int ObjectivesBetweenSprees = 3;
    private const int RunsBetweenFailures = 4;

    private static readonly string Pictures = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../pictures/campaign"));
    private static readonly string? Style = Environment.GetEnvironmentVariable("CAMPAIGN");

    private readonly Queue<string> _completed = [];
    private DateTime _start;
    private int _chapters;
    private int _objectives;
    private int _runs;

    private static bool Wasteful => Style == "wasteful";

    private static bool StoryOver => Get<ChapterSystem>() is { Config.Chapters.Length: var all, Chapters.Count: var completed } && completed == all;

    private static bool InRun => Get<LevelManager>() is { Loaded: true, Active.Entity: ICityLevelEntity };

    [Fact]
    public void ANewPlayerGetsFromTheFirstCoinToTheEnding()
    {
        if (Directory.Exists(Pictures)) Directory.Delete(Pictures, true);
        Window.Resize(360, 640);
        Server.SkipLessons = false;
        Play();
        _start = WallClock.UtcNow;
        Listen();

        for (var running = false; !StoryOver; running = InRun)
        {
            StoryPlayer.PlayUntil(() => _completed.Count > 0 || StoryOver || (Wasteful && InRun != running), LongestObjective, Wasteful, "the next objective");
            if (Wasteful && InRun && !running && ++_runs % RunsBetweenFailures == 0) RunUntil(() => FindAll<CityLevelEndedPopup>().Count > 0, within: 300);
            while (_completed.TryDequeue(out var objective)) Finish(objective);
            NoteChapter();
        }

        StoryPlayer.PlayUntil(() => Get<LevelManager>().Loaded && Playing, within: 60);
        Assert.All(Get<ChapterSystem>().Config.Chapters, chapter => Assert.Contains(chapter.Id, Get<ChapterSystem>().Chapters.Keys));
    }

    private static long Count(string item) => (long)Get<Inventory>().GetCount(new ItemContainer(new ItemId(item), 0));

    private void Listen() => Get<ObjectiveService>().OnCompleted += objective => _completed.Enqueue(objective.Id);

    private void Finish(string objective)
    {
        Picture(Path.Combine(Pictures, $"{++_objectives:00} {objective}.png"));
        // A run that is left has to be won anew.
        if (Style == "restarted" && !InRun)
        {
            RestartGame();
            Listen();
        }
        if (Wasteful && _objectives % ObjectivesBetweenSprees == 0) GoOnSpree();
    }

    /// <summary>Spends two thirds of the money on tickets that he may never use.</summary>
    private static void GoOnSpree()
    {
        var rest = Count("cur-money") / 3;
        if (InRun || !TryPress("Town/Shop")) return;
        Press("Tabs/Goods");
        for (var tries = 0; tries < 50 && Count("cur-money") - 400 > rest; tries++)
        {
            if (!TryPress("ClaimReward/*/Claim")) TryPress("offer-ticket");
            Seconds(1);
        }
    }

    private void NoteChapter()
    {
        if (Get<ChapterSystem>().Chapters.Count == _chapters) return;
        _chapters = Get<ChapterSystem>().Chapters.Count;
        File.AppendAllText(
            Path.Combine(Pictures, "figures.txt"),
            $"Chapter {_chapters} ended after {(WallClock.UtcNow - _start).TotalMinutes:0.0} min with {Count("cur-money")} money, "
            + $"{Count("cur-goldcoin")} gold and {Get<PowerService>().Get(PowerCategory.Equipment)} power.\n");
    }
}
