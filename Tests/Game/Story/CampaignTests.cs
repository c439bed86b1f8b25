using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Server.Account;
using Tarnwick.Server.Chapters;
using Tarnwick.Server.Payloads;
using Tarnwick.UIManagement.Popups.CityLevelEnded;
using Tarnwick.Worlds;

using static Tarnwick.Tests.Story.CampaignFigures;

namespace Tarnwick.Tests.Story;

/// <summary>
/// Plays the whole story from a new account, with the mouse alone. It leaves a picture of each objective and the figures of the way.
/// See the workbench's README for the other ways to play.
/// </summary>
public sealed class CampaignTests : GameTest
{
    private const float LongestObjective = 1500;
    private const int ObjectivesBetweenSprees = 3;
    private const int RunsBetweenFailures = 4;
    private const float SecondsToRaiseFlag = 2;

    private static readonly string? Style = Environment.GetEnvironmentVariable("CAMPAIGN");
    private static readonly string Folder = Path.GetFullPath(
        Path.Combine(AppContext.BaseDirectory, "../../../pictures", Style is null ? "campaign" : $"campaign-{Style}"));

    private readonly StoryPlayer _player = new(patient: Wasteful);
    private readonly Pedometer _steps = new();
    private readonly Queue<ObjectiveEntity> _completed = [];
    private bool _districtClaimed;
    private int _objectives;
    private int _runs;

    private static bool Wasteful => Style == "wasteful";

    private static bool StoryOver => Get<ChapterSystem>() is { Config.Chapters.Length: var all, Chapters.Count: var completed } && completed == all;

    private static bool InRun => Get<LevelManager>() is { Loaded: true, Active.Entity: ICityLevelEntity };

    /// <summary>The last sight of the player at work. When an objective completes, a popup or the clouds often hide it already.</summary>
    private static string AtWork => Path.Combine(Folder, "at work.png");

    /// <summary>The map when the last district changed hands. The objective completes later, after the way home.</summary>
    private static string Flag => Path.Combine(Folder, "flag.png");

    [Fact]
    public void ANewPlayerGetsFromTheFirstCoinToTheEnding()
    {
        if (Directory.Exists(Folder)) Directory.Delete(Folder, true);
        Window.Resize(640, 360);
        Server.SkipLessons = false;
        Play();
        Listen();
        var figures = new CampaignFigures(Folder, _player, _steps);
        _player.OnPressing += () =>
        {
            if (!InRun) Picture(AtWork);
        };

        for (var running = false; !StoryOver; running = InRun)
        {
            _player.Play(
                () => _completed.Count > 0 || _districtClaimed || figures.ChapterEnded || (Wasteful && InRun != running),
                LongestObjective, "the next objective");
            if (Wasteful && InRun && !running && ++_runs % RunsBetweenFailures == 0) RunUntil(() => FindAll<CityLevelEndedPopup>().Count > 0, within: 300);
            if (_districtClaimed) ShowFlag();
            while (_completed.TryDequeue(out var objective))
            {
                // What a run asks for is part of the story's objective.
                if (objective.Catalogue != ObjectiveCatalogues.MAIN)
                {
                    Picture(AtWork);
                    continue;
                }
                _objectives++;
                TakePicture(objective);
                figures.Note(objective.Id);
                if (!InRun) Pause();
            }
            figures.NoteChapter();
        }

        _player.Play(() => Get<LevelManager>().Loaded && Playing, within: 60);
        Assert.All(Get<ChapterSystem>().Config.Chapters, chapter => Assert.Contains(chapter.Id, Get<ChapterSystem>().Chapters.Keys));
    }

    private void Listen()
    {
        Get<ObjectiveService>().OnCompleted += _completed.Enqueue;
        Get<WorldService>().OnDistrictClaimed += _ => _districtClaimed = true;
        FrameLoop.Add(FramePhase.Ticks, _steps.Measure);
    }

    private void ShowFlag()
    {
        _districtClaimed = false;
        Seconds(SecondsToRaiseFlag);
        Picture(Flag);
    }

    private void TakePicture(ObjectiveEntity objective)
    {
        var file = Path.Combine(Folder, $"{_objectives:00} {objective.Id}.png");
        var seen = objective.Type == ObjectiveType.DISTRICT ? Flag : AtWork;
        if (File.Exists(seen)) File.Move(seen, file);
        else Picture(file);
        File.Delete(AtWork);
    }

    /// <summary>What the styles do between two objectives. A run that is left would have to be won anew.</summary>
    private void Pause()
    {
        if (Style == "restarted")
        {
            RestartGame();
            Listen();
        }
        if (Style == "penniless") Lose(money: 1, goods: 1);
        if (Wasteful && _objectives % ObjectivesBetweenSprees == 0) Lose(money: 2 / 3.0, goods: 1 / 3.0);
    }

    /// <summary>Loses these shares of his money and raw goods, and all gold. The server takes them, as no shop buys goods.</summary>
    private void Lose(double money, double goods)
    {
        var loss = new ResourcesPayload
        {
            Currencies = new() { ["cur-money"] = (long)(Count("cur-money") * money), ["cur-goldcoin"] = Count("cur-goldcoin") },
            Items = new[] { "res-wood", "res-scrap", "res-stone" }.ToDictionary(item => item, item => (long)(Count(item) * goods)),
        };
        Wait(Server.Running.TakeAsync(Get<UserRepository>().User.Id, loss));
        Get<InventoryRepository>().Resync();
    }
}
