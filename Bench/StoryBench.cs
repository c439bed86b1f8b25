using System;
using Engine;
using Tarnwick.Server.Chapters;
using Workbench;

namespace Bench;

/// <summary>
/// What the program holds in memory as a player gets through the whole story. It takes some minutes. There is no window, since
/// software that stands in for a graphics card would add its own hundreds of megabytes.
/// </summary>
internal static class StoryBench
{
    private const float LongestChapter = 6000;

    public static void Run()
    {
        using var game = new GameRun();
        // Other than tests, a real game starts only once and keeps nothing for the next start.
        Content.KeepFiles = false;
        game.Server.SkipLessons = false;
        Driver.Play();
        var player = new StoryPlayer();
        var chapters = Driver.Get<ChapterSystem>();
        for (var chapter = 1; chapter <= chapters.Config.Chapters.Length; chapter++)
        {
            player.Play(() => chapters.Chapters.Count >= chapter, LongestChapter);
            Benches.Print($"memory after chapter {chapter}", Environment.WorkingSet / 1e6, "MB", 500);
        }
    }
}
