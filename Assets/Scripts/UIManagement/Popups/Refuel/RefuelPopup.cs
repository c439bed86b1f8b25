/*
 * Shows how full one energy is and when more comes, beside panels that sell it. Construct picks
 * the energy by the id of the authored record, and Open subscribes to it and to the panels, then
 * draws the gauge once. After that the energy's events redraw it. Other screens come in through
 * the static Offer, which marks the refused button, plays a sound and opens the popup unless one
 * is already active.
 */
using System.Linq;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Energies;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.UIManagement.Popups.Refuel;

/// <summary>The fuel gauge with the time until the next drop, and the offers that fill it.</summary>
public sealed class RefuelPopup : UIPopup
{
    private EnergyEntity _fuel = null!;

    [Authored(Required = true)] private EnergyRecord fuelRecord = null!;
    [Authored(Required = true)] private ProgressBar fuelBar = null!;
    [Authored(Required = true)] private Label fuelBarTitleLabel = null!;
    [Authored(Required = true)] private TimerUI fuelBarTimerUI = null!;
    [Authored(Required = true)] private RefuelPopupRewardPanel[] rewardPanels = [];

    /// <summary>Answers a press that lacked the fuel.</summary>
    public static void Offer(UIScreen screen, Button pressed)
    {
        pressed.RefusedAt = Time.RealNow;
        screen.Audio(Sounds.InputFeedback.Unavailable);
        if (!screen.Popups.TryGetActive<RefuelPopup>(out _)) screen.Popups.Open<RefuelPopup>(new OpenRequest { SkipQueue = true });
    }

    /// <summary>
    /// First throws if no energy has the record's id, so a wrong record fails here and not in the
    /// gauge.
    /// </summary>
    public void Construct(EnergyManager energyManager) => _fuel = energyManager.Energies.First(energy => energy.Id.Value == fuelRecord.Id);

    protected override void Open()
    {
        base.Open();
        WhileOpen.Add(() => _fuel.OnUpdate += ShowGauge, () => _fuel.OnUpdate -= ShowGauge);
        WhileOpen.Add(() => _fuel.OnStartedGenerating += ShowGauge, () => _fuel.OnStartedGenerating -= ShowGauge);
        WhileOpen.Add(() => _fuel.OnStopGenerating += ShowGauge, () => _fuel.OnStopGenerating -= ShowGauge);
        foreach (var panel in rewardPanels) WhileOpen.Add(() => panel.OnClickSuccess += OnBought, () => panel.OnClickSuccess -= OnBought);
        // The events only report later changes, so the first state is drawn by hand.
        ShowGauge(_fuel);
    }

    private void ShowGauge(IItemEntity changed)
    {
        // The cast forces a float division: 3 of 5 gives 0.6, where integers would give 0.
        fuelBar.SetProgress((float)_fuel.Count / _fuel.MaxStack);
        fuelBarTitleLabel.Text = $"{_fuel.Count}/{_fuel.MaxStack}";
        fuelBarTimerUI.Timer = _fuel.Timer;
        // The pattern is also false for a null timer, so the timer hides both when there is none
        // and when it has run out.
        fuelBarTimerUI.Object.SetActive(_fuel.Timer is { Completed: false });
    }

    private void OnBought() => Audio(Sounds.InputFeedback.GrantLoot);
}
