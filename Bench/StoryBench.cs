using System;
using Engine;
using Tarnwick.Server.Chapters;
using Workbench;

namespace Bench;

/// <summary>What the program holds in memory as a player gets through the whole story. It takes some minutes.</summary>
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
        Window.Open("Bench", 621, 1104, visible: false);
        Window.FrameRate = 0;
        // One picture for each press is enough to bring everything onto the graphics card.
        Window.Draws = false;
        var player = new StoryPlayer();
        player.OnPressing += Draw;

        var chapters = Driver.Get<ChapterSystem>();
        for (var chapter = 1; chapter <= chapters.Config.Chapters.Length; chapter++)
        {
            player.Play(() => Driver.Get<ChapterSystem>().Chapters.Count >= chapter, LongestChapter);
            Draw();
            Benches.Print($"memory after chapter {chapter}", Environment.WorkingSet / 1e6, "MB", 500);
        }
        Window.Close();
    }

    private static void Draw()
    {
        Window.Draws = true;
        Driver.Frames(1);
        Window.Draws = false;
    }
}
