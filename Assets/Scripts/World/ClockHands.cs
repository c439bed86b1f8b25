/*
 * Turns two clock hands by the time gone since a cutscene was completed. Starting sets them once
 * and then has the ticker call Turn every second. Turn works from the stored completion time and
 * not from counted ticks, so missed seconds do no harm.
 */
using System.Numerics;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.World;

/// <summary>The hands of a clock that strikes twelve in a cutscene. It goes on from there, also while nobody plays. Until then it stands still.</summary>
public sealed class ClockHands : Component
{
    private const int MinutesOfTurn = 12 * 60;

    private CutsceneEntity _start = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    /// <summary>
    /// No minute has been shown yet; -1 lets minute 0 through the comparison in Turn.
    /// </summary>
    private int _shown = -1;

    [Authored(Required = true)] private CutsceneRecord cutscene = null!;
    [Authored(Required = true)] private Transform hour = null!;
    [Authored(Required = true)] private Transform minute = null!;

    public void Construct(CutsceneService cutscenes, ISatellite satellite, ITicker ticker) =>
        (_start, _satellite, _ticker) = (cutscenes.GetCutscene(cutscene.Id)!, satellite, ticker);

    protected override void Starting()
    {
        Turn();
        new Subscriptions(this).AddEverySecond(_ticker, Turn);
    }

    private void Turn()
    {
        if (!_start.Completed) return;
        // After 815 minutes this gives 95: the hour hand stands at 47.5 degrees, the minute hand
        // at 570, which looks like 210.
        var minutes = (int)(_satellite.Time - _start.CompletedAt).TotalMinutes % MinutesOfTurn;
        if (minutes == _shown) return;
        _shown = minutes;
        hour.LocalEuler = new Vector3(0, 0, minutes * 360f / MinutesOfTurn);
        minute.LocalEuler = new Vector3(0, 0, minutes * 360f / 60);
    }
}
