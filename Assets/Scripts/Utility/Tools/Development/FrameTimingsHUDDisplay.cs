/*
 * Copies the latest frame timings into a reused array whenever the overlay is drawn, averages the
 * four costs and writes them in a box in the corner.
 */
using System.Globalization;
using System.Numerics;
using Engine;

namespace Tarnwick.Utility.Tools;

/// <summary>Shows what the last frames cost, part by part.</summary>
public sealed class FrameTimingsHUDDisplay : Component
{
    private readonly FrameTiming[] m_FrameTimings = new FrameTiming[FrameTimings.Kept];

    protected override void DrawingOverlay()
    {
        FrameTimings.CopyLatest(m_FrameTimings);
        var (frame, game, drawing, graphics) = (0f, 0f, 0f, 0f);
        foreach (var timing in m_FrameTimings)
        {
            // Dividing each timing before adding makes the sum an average: with 4 slots, a value
            // of 8 adds 2.
            frame += timing.Frame / m_FrameTimings.Length;
            game += timing.Game / m_FrameTimings.Length;
            drawing += timing.Drawing / m_FrameTimings.Length;
            graphics += timing.Graphics / m_FrameTimings.Length;
        }
        // The leading line break keeps the first row clear of the heading, which is written
        // separately.
        var text = string.Format(CultureInfo.InvariantCulture,
            "\nCPU: {0:00.00}\nMain Thread: {1:00.00}\nRender Thread: {2:00.00}\nGPU: {3:00.00}", frame, game, drawing, graphics);
        var corner = new Vector2(32, 50);
        OverlayText.Box(corner, new Vector2(300, 210), new Color(0.1f, 0.12f, 0.2f, 0.7f));
        OverlayText.Write("Frame Stats", corner + new Vector2(95, 8), 20, Color.White);
        OverlayText.Write(text, corner + new Vector2(12, 24), 20, Color.White);
    }
}
