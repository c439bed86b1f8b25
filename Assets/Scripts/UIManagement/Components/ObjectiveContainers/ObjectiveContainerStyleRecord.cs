/*
 * Holds the timings, scales, backgrounds and colors that ObjectiveContainer reads, so that tiles
 * can share one look.
 */
using Engine;

namespace Tarnwick.UIManagement.Components.ObjectiveContainers;

[Authored]
public sealed class ObjectiveContainerStyleRecord : Asset
{
    public float PopDuration { get; set; } = 0.5f;
    /// <summary>
    /// The pop starts at this scale and ends at 1, so 1 would show no movement.
    /// </summary>
    public float PopScale { get; set; } = 1.2f;
    public Ease PopEase { get; set; } = Ease.OutCubic;
    public float OverriddenIconScale { get; set; } = 1.5f;
    public float CheckmarkAppearDuration { get; set; } = 0.7f;
    public float CheckmarkAppearScale { get; set; } = 1.6f;
    public Ease CheckmarkAppearEase { get; set; } = Ease.OutBounce;
    public Sprite? DefaultBackground { get; set; }
    public Sprite? CompletedBackground { get; set; }
    public Sprite? OverriddenBackground { get; set; }
    /// <summary>
    /// For the title of a completed or overridden tile; NegativeColor marks an open one.
    /// </summary>
    public Color PositiveColor { get; set; } = new(0, 1, 0, 1);
    public Color NegativeColor { get; set; } = new(1, 0, 0, 1);
}
