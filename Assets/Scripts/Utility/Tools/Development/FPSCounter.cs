/*
 * Counts frames and real time until a sample is long enough, then writes the averages to the label
 * and starts the next sample. The buttons' methods change the frame rate limit, the display mode
 * or other canvases; a new mode shows when the current sample ends.
 */
using System;
using System.Globalization;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Tools;

/// <summary>Shows how fast the game runs. Its methods are for buttons beside it.</summary>
public sealed class FPSCounter : Component
{
    [Authored(Required = true)] private Label fpsText = null!;
    [Authored] private float sampleDuration = 1;
    [Authored] private DisplayMode displayMode;

    private int _frames;
    private float _duration;
    /// <summary>
    /// Starts at the largest value so that the first frame of a sample replaces it.
    /// </summary>
    private float _bestDuration = float.MaxValue;
    private float _worstDuration;

    public enum DisplayMode
    {
        FPS = 0,
        MS = 1,
    }

    /// <summary>Canvases that cost much and are not needed to measure the rest switch themselves off.</summary>
    public static event Action? DisableCanvas;

    /// <summary>
    /// A rate outside the cycle of 30, 60, 120 and -1 stays as it is.
    /// </summary>
    [Callable]
    public void ChangeTargetFrameRate() => Window.FrameRate = Window.FrameRate switch
    {
        30 => 60,
        60 => 120,
        120 => -1,
        -1 => 30,
        var other => other,
    };

    [Callable]
    public void ChangeType() => displayMode = displayMode == DisplayMode.FPS ? DisplayMode.MS : DisplayMode.FPS;

    [Callable]
    public void DisableEvilCanvases() => DisableCanvas.TryInvoke();

    protected override void Updating()
    {
        _frames++;
        _duration += Time.RealDelta;
        _bestDuration = Math.Min(_bestDuration, Time.RealDelta);
        _worstDuration = Math.Max(_worstDuration, Time.RealDelta);
        if (_duration < sampleDuration) return;

        // Milliseconds per frame: 50 frames in 1 second give 20, shown beside 50 FPS. The measured
        // time is used because a sample can overrun sampleDuration.
        var mean = _duration * 1000 / _frames;
        fpsText.Text = displayMode == DisplayMode.FPS
            ? string.Format(CultureInfo.InvariantCulture, "FPS\n{0:0}\n{1:0}", _frames / _duration, mean)
            : string.Format(CultureInfo.InvariantCulture, "MS\n{0:0}\n{1:0}\n{2:0}", _bestDuration * 1000, mean, _worstDuration * 1000);
        (_frames, _duration, _bestDuration, _worstDuration) = (0, 0, float.MaxValue, 0);
    }
}
