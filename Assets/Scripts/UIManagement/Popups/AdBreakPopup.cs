/*
 * Runs a countdown process on opening, which moves the progress bar in steps of a second. The
 * bar's completion event, not the end of the process, asks for the advertisement. Both callbacks
 * handed to the ads manager close the popup.
 */
using System.Collections;
using System.Globalization;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Ads;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Counts down to an advertisement, so that it doesn't take the player by surprise.</summary>
public sealed class AdBreakPopup : UIPopup
{
    private const int Seconds = 3;
    private readonly ProcessHandle _countdownProcess = new("AdBreakPopup/Countdown");
    private AdsManager _adsManager = null!;

    [Authored(Required = true)] private CharacterPreviewPanel characterPreview = null!;

    [Authored(Required = true)] public ProgressBar ProgressBar { get; private set; } = null!;

    public void Construct(AdsManager adsManager) => _adsManager = adsManager;

    protected override void Open()
    {
        base.Open();
        characterPreview.OnOpen();
        ProcessManager.Run(_countdownProcess, CountdownSequence());
    }

    protected override void Closed()
    {
        base.Closed();
        characterPreview.OnClosed();
    }

    protected override void Disabling()
    {
        base.Disabling();
        // Disabled in the middle of the countdown, the popup stops it and closes without
        // animation, so no advertisement follows. After the countdown, closing is left to the
        // callbacks of the advertisement.
        if (!ProcessManager.IsAlive() || !ProcessManager.Running(_countdownProcess)) return;
        ProcessManager.Kill(_countdownProcess);
        Screen.Popups.Close(this, animate: false);
    }

    private IEnumerator CountdownSequence()
    {
        ProgressBar.OnCompleted += ShowInterstitial;
        for (var left = Seconds; left > 0; left--)
        {
            // The titles 3, 2 and 1 go with 0, 1/3 and 2/3. Without the cast, 2 / 3 would be 0 and
            // the bar full at the second step.
            Show(left.ToString(CultureInfo.InvariantCulture), 1 - (float)left / Seconds);
            yield return new WaitRealSeconds(1);
        }
        Show("Now", 1);
    }

    private void Show(string title, float progress)
    {
        ProgressBar.Title!.Text = title;
        ProgressBar.SetProgress(progress);
    }

    private void ShowInterstitial() => _adsManager.Show(AdPlacements.GameplayBreak, _ => OnClickClose(), OnClickClose);
}
