/*
 * Draws the hourly income, the fill bar and the max label from the reward group of the campaign.
 * Enabling ties Rebuild to the satellite and to a tick every second and also calls it at once, and
 * Disabling clears these ties. Nothing is kept between two draws, as Group is fetched anew at each
 * use.
 */
using System.Linq;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Shows what the claimed districts earn in an hour, and how full their till is. It hides itself while they earn nothing.</summary>
public sealed class CityProfitHUDButton : CanvasComponent
{
    private RewardGeneratorService _generators = null!;
    private ISatellite _satellite = null!;
    private ITicker _ticker = null!;
    private Supervisor _supervisor = null!;
    private Subscriptions? _whileEnabled;

    [Authored(Required = true)] private SceneObject content = null!;
    [Authored(Required = true)] private SceneObject maxLabel = null!;
    [Authored(Required = true)] private Label profitPerHourText = null!;
    [Authored(Required = true)] private ProgressBar timerProgressBar = null!;

    /// <summary>
    /// Counts only the first item of the hourly reward, and gives 0 if there is none.
    /// </summary>
    public int PerHourIncome => Group.PerHourReward.Items is [var first, ..] ? first.Amount : 0;

    private RewardGeneratorGroupEntity Group => _generators.Get(RewardGeneratorService.CAMPAIGN_GROUP_ID);

    public void Construct(RewardGeneratorService generators, ISatellite satellite, ITicker ticker, Supervisor supervisor) =>
        (_generators, _satellite, _ticker, _supervisor) = (generators, satellite, ticker, supervisor);

    /// <summary>A claim and a newly won district change it too, so all of it is refreshed every second.</summary>
    protected override void Enabling()
    {
        // Made at the first enabling and used again after each Clear.
        _whileEnabled ??= new Subscriptions(this);
        _whileEnabled.AddConnection(_satellite, Rebuild);
        _whileEnabled.AddEverySecond(_ticker, Rebuild);
        Rebuild();
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void Rebuild()
    {
        content.SetActive(Group.Generators.Any());
        if (!content.ActiveSelf) return;
        var full = Group.Timer.Completed;
        // A full till gives a red bar at 1 with the label, and a filling one a yellow bar with the
        // arrow running. If the satellite isn't available before the till is full, the bar turns
        // red and keeps its last progress, because the server time can't be relied on to move it.
        var filling = !full && _satellite.Available;
        profitPerHourText.Text = $"{PerHourIncome.ToSuffixed()}/h";
        maxLabel.SetActive(full);
        timerProgressBar.SetColorPreset(filling ? ProgressBarColorPreset.Yellow : ProgressBarColorPreset.Red);
        if (filling) timerProgressBar.ArrowAnimator?.Enable();
        else timerProgressBar.ArrowAnimator?.Disable();
        if (full || filling) timerProgressBar.SetProgress(full ? 1 : _supervisor.GetProgress(Group.Timer));
    }
}
