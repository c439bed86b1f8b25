using System;
using System.IO;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Power;
using Tarnwick.Server.Chapters;

namespace Tarnwick.Tests.Story;

/// <summary>Notes how the player fares: a line for each objective in objectives.txt, and one for each chapter in figures.txt.</summary>
internal sealed class CampaignFigures(string folder, StoryPlayer player)
{
    private readonly DateTime _start = WallClock.UtcNow;
    private (TimeSpan Idle, TimeSpan Earning) _before;
    private (TimeSpan Time, string Objective) _longestWait;
    private int _chapters;

    public static long Count(string item) => Get<Inventory>().GetCount(new ItemContainer(new ItemId(item), 0));

    public void Note(string objective)
    {
        var (idle, earning) = (player.Idle - _before.Idle, player.Earning - _before.Earning);
        _before = (player.Idle, player.Earning);
        if (idle > _longestWait.Time) _longestWait = (idle, objective);
        Write(
            "objectives.txt",
            $"{Minutes,5:0.0} min  {Count("cur-money"),5} money  idle {idle.TotalSeconds,3:0} s  "
            + $"short of money {earning.TotalSeconds,3:0} s  {objective}");
    }

    public void NoteChapter()
    {
        if (Get<ChapterSystem>().Chapters.Count == _chapters) return;
        _chapters = Get<ChapterSystem>().Chapters.Count;
        Write(
            "figures.txt",
            $"Chapter {_chapters} ended after {Minutes:0.0} min with {Count("cur-money")} money, {Count("cur-goldcoin")} gold and "
            + $"{Get<PowerService>().Get(PowerCategory.Equipment)} power. "
            + $"The longest wait was {_longestWait.Time.TotalSeconds:0} s in {_longestWait.Objective}.");
        _longestWait = default;
    }

    private double Minutes => (WallClock.UtcNow - _start).TotalMinutes;

    private void Write(string file, string line) => File.AppendAllText(Path.Combine(folder, file), line + "\n");
}
