/*
 * Switches between a running state and a claimable one, and swaps the title for a connection
 * notice while offline. The four claim methods lead to SetClaimable, which animates, or
 * SetClaimableInstant, which doesn't; both share _claimable and _claimTween and set the look
 * through Pose. Construct must run before the panel is enabled, because enabling reads the
 * satellite and subscribes to it.
 */
using System.Numerics;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>The panel over a running job. A claim button replaces its timer bar when the output is ready.</summary>
public sealed class ProgressPanel : PopInOut
{
    private ISatellite _satellite = null!;
    private Tween? _claimTween;
    private string? _titleText;
    /// <summary>
    /// The state last asked for; the animation towards it may still be running.
    /// </summary>
    private bool _claimable;

    [Authored(Required = true)] private TimerProgressBar progressBar = null!;
    [Authored(Required = true)] private Button claimButton = null!;
    [Authored(Required = true)] private RectTransform outputPivotRectTransform = null!;
    [Authored(Required = true)] private LoadableImage outputIconLoadableImage = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label outputTitle = null!;
    [Authored] private float claimAnimationDuration = 0.1f;
    [Authored] private float outputClaimableScale = 1.2f;

    public TimerProgressBar ProgressBar => progressBar;

    public LoadableImage OutputIcon => outputIconLoadableImage;

    public Button ClaimButton => claimButton;

    /// <summary>The title to show while the game is online.</summary>
    public string Title
    {
        // The label's authored text is the title until somebody sets another.
        get => _titleText ??= title.Text;
        set => title.Text = _titleText = value;
    }

    public string OutputTitle
    {
        get => outputTitle.Text;
        set => outputTitle.Text = value;
    }

    public void Construct(ISatellite satellite) => _satellite = satellite;

    public void EnableClaim() => SetClaimable(true);

    public void DisableClaim() => SetClaimable(false);

    public void EnableClaimInstant() => SetClaimableInstant(true);

    public void DisableClaimInstant() => SetClaimableInstant(false);

    protected override void Enabling()
    {
        // The connection may have changed while the panel was disabled and not subscribed.
        UpdateTitle();
        _satellite.OnConnected += UpdateTitle;
        _satellite.OnDisconnected += UpdateTitle;
    }

    protected override void Disabling()
    {
        _satellite.OnConnected -= UpdateTitle;
        _satellite.OnDisconnected -= UpdateTitle;
        // The state has already changed, so the pose must reach its end rather than stay halfway.
        if (_claimTween.Running()) _claimTween.Finish();
        base.Disabling();
    }

    private void UpdateTitle()
    {
        // Read before the label is overwritten. On the first call this caches the authored text,
        // which the offline notice would otherwise replace for good.
        var online = Title;
        title.Text = _satellite.Connected ? online : "No Internet";
    }

    private void SetClaimable(bool claimable)
    {
        // Asking for the present state again doesn't restart the animation.
        if (claimable == _claimable) return;
        _claimable = claimable;
        _claimTween?.Kill();
        _claimTween = Tweens.Run(claimable ? 0 : 1, claimable ? 1 : 0, claimAnimationDuration, Pose).For(this).Unscaled();
        if (claimable)
        {
            progressBar.Hide();
            claimButton.Show();
        }
        else
        {
            progressBar.Show();
            claimButton.Hide();
        }
    }

    private void SetClaimableInstant(bool claimable)
    {
        // There is no early return for an unchanged state, so this also settles a half-finished
        // animation and sets up the first look.
        _claimable = claimable;
        _claimTween?.Kill();
        Pose(claimable ? 1 : 0);
        if (claimable)
        {
            progressBar.HideInstant();
            claimButton.ShowInstant();
        }
        else
        {
            progressBar.ShowInstant();
            claimButton.HideInstant();
        }
    }

    private void Pose(float claimable)
    {
        // Runs from 0 for the timer to 1 for the claim. At 0.5 the title has an alpha of 0.5, and
        // with the default scale of 1.2 the output is drawn at 1.1.
        title.Color = title.Color.SetA(1 - claimable);
        outputPivotRectTransform.LocalScale = new Vector3(float.Lerp(1, outputClaimableScale, claimable));
    }
}
