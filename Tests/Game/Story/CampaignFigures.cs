/*
 * Writes down how a played campaign goes, in two text files that are only appended to. Note adds
 * the time, money and walking since the objective before, and NoteChapter sums up a chapter once
 * the number of chapters has changed. Call Note for the last objective before NoteChapter, or its
 * wait is missing from the summary.
 */
using System;
using System.IO;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Power;
using Tarnwick.Server.Chapters;

namespace Tarnwick.Tests.Story;

/// <summary>Notes how the player fares: a line for each objective in objectives.txt, and one for each chapter in figures.txt.</summary>
internal sealed class CampaignFigures(string folder, StoryPlayer player, Pedometer steps)
{
    private readonly DateTime _start = WallClock.UtcNow;
    /// <summary>
    /// The running totals at the last note. With 40 s idle then and 55 s now, the objective gets 15
    /// s.
    /// </summary>
    private (TimeSpan Idle, TimeSpan Earning, float Metres, int Crossings) _before;
    private (float Metres, int Crossings) _chapterStart;
    private (TimeSpan Time, string Objective) _longestWait;
    private int _chapters;

    public static long Count(string item) => Get<Inventory>().GetCount(new ItemContainer(new ItemId(item), 0));

    public void Note(string objective)
    {
        var (idle, earning) = (player.Idle - _before.Idle, player.Earning - _before.Earning);
        var (metres, crossings) = (steps.Metres - _before.Metres, steps.Crossings - _before.Crossings);
        _before = (player.Idle, player.Earning, steps.Metres, steps.Crossings);
        // Only a longer wait replaces the noted one, so of equal waits the first stays.
        if (idle > _longestWait.Time) _longestWait = (idle, objective);
        Write(
            "objectives.txt",
            $"{Minutes,5:0.0} min  {Count("cur-money"),5} money  idle {idle.TotalSeconds,3:0} s  "
            + $"short of money {earning.TotalSeconds,3:0} s  {metres,4:0} m  {crossings} x bridge  {objective}");
    }

    /// <summary>
    /// Stays true until NoteChapter takes over the new count.
    /// </summary>
    public bool ChapterEnded => Get<ChapterSystem>().Chapters.Count != _chapters;

    public void NoteChapter()
    {
        if (!ChapterEnded) return;
        _chapters = Get<ChapterSystem>().Chapters.Count;
        Write(
            "figures.txt",
            $"Chapter {_chapters} ended after {Minutes:0.0} min with {Count("cur-money")} money, {Count("cur-goldcoin")} gold and "
            + $"{Get<PowerService>().Get(PowerCategory.Equipment)} power. "
            + $"He walked {steps.Metres - _chapterStart.Metres:0} m and crossed the bridge {steps.Crossings - _chapterStart.Crossings} times. "
            + (_longestWait.Time.TotalSeconds < 1 ? "He never had to wait."
                : $"The longest wait was {_longestWait.Time.TotalSeconds:0} s in {_longestWait.Objective}."));
        // Starts the next chapter afresh. The empty objective is not printed, since a wait under
        // one second takes the other sentence.
        _longestWait = default;
        _chapterStart = (steps.Metres, steps.Crossings);
    }

    private double Minutes => (WallClock.UtcNow - _start).TotalMinutes;

    private void Write(string file, string line) => File.AppendAllText(Path.Combine(folder, file), line + "\n");
}
