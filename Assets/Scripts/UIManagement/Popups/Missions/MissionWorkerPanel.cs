/*
 * Shows one worker slot, driven wholly by the Mission setter: a mission brings its title and timer
 * bar, null brings the idle content.
 */
using Engine;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.UIManagement.Popups.Missions;

/// <summary>One worker's slot: where he works and for how long, or that he is free.</summary>
public sealed class MissionWorkerPanel : CanvasComponent
{
    [Authored(Required = true)] private TimerProgressBar progressBar = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private SceneObject idleContent = null!;

    public float PositionX => RectTransform.AnchoredPosition.X;

    public MissionLocationEntity? Mission
    {
        get;
        set
        {
            field = value;
            title.Text = value?.Title ?? "";
            idleContent.SetActive(value is null);
            progressBar.Object.SetActive(value is not null);
            // The popup assigns Mission on each redraw, so the timer is only handed over when it
            // has changed.
            if (progressBar.Timer != value?.Timer) progressBar.Timer = value?.Timer;
        }
    }
}
