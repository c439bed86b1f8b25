/*
 * Turns the group's timer into a bar, a clock and an hourly rate. OnPopupOpen stores the group,
 * then has Rebuild run every second, on connection changes and whenever the timer is patched, so
 * that a claim shows without a wait. Each Rebuild reads everything afresh and keeps no state
 * between calls.
 */
using System;
using System.Linq;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.CityProfit;

/// <summary>Shows the profit of an hour, and how far the storage has filled.</summary>
public sealed class CityProfitTimer : CanvasComponent
{
    private ITicker _ticker = null!;
    private ISatellite _satellite = null!;
    private Supervisor _supervisor = null!;
    private RewardGeneratorGroupEntity _group = null!;

    [Authored(Required = true)] private ProgressBar progressBar = null!;
    [Authored(Required = true)] private Label profitPerHourText = null!;

    public void Construct(ITicker ticker, ISatellite satellite, Supervisor supervisor) => (_ticker, _satellite, _supervisor) = (ticker, satellite, supervisor);

    public void OnPopupOpen(RewardGeneratorGroupEntity group, Subscriptions whileOpen)
    {
        _group = group;
        whileOpen.Add(() => group.Timer.OnPatched += Rebuild, () => group.Timer.OnPatched -= Rebuild);
        whileOpen.AddConnection(_satellite, Rebuild);
        whileOpen.AddEverySecond(_ticker, Rebuild);
        Rebuild();
    }

    /// <summary>
    /// Counts the first item of the hourly reward, and gives 0 if there is none.
    /// </summary>
    public int GetIncomePerHour() => _group.PerHourReward.Items.FirstOrDefault()?.Amount ?? 0;

    /// <summary>
    /// Whole-number division drops the rest: 28800 gives "8h", but 5400 gives "1h" and 90 gives
    /// "1m".
    /// </summary>
    private static string LargestUnit(int seconds) => seconds switch
    {
        >= 3600 => $"{seconds / 3600}h",
        >= 60 => $"{seconds / 60}m",
        _ => $"{seconds}s",
    };

    private void Rebuild()
    {
        var timer = _group.Timer;
        profitPerHourText.Text = $"{"Item_48".ToSpriteTag()} {GetIncomePerHour().ToSuffixed()}/h";
        // Red stands for a storage that no longer fills or a satellite that isn't available.
        progressBar.SetColorPreset(timer.Completed || !_satellite.Available ? ProgressBarColorPreset.Red : ProgressBarColorPreset.Yellow);
        // The timer counts down, so the filled time is the period minus what remains. With a
        // period of 28800 seconds and 7200 left, it is 6 hours of "8h".
        var filled = TimeSpan.FromSeconds(_group.MaxGenerationPeriod) - _supervisor.GetRemainingDuration(timer);
        progressBar.Title!.Text = $"{filled.ToClock()}/{LargestUnit(_group.MaxGenerationPeriod)}";
        progressBar.SetProgressInstant(_supervisor.GetProgress(timer));
    }
}
