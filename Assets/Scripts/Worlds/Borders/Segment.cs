using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Worlds.Borders;

/// <summary>A stretch of border, as a line through its points.</summary>
public sealed record Segment(List<SegmentPoint> Points);

/// <param name="IntersectingDistricts">The other districts of the group that contain the point.</param>
public readonly record struct SegmentPoint(District District, Vector3 Position, bool Corner, District[] IntersectingDistricts)
{
    /// <summary>Another district draws the border here: one of a higher priority, or of the same that is no farther from the origin.</summary>
    public bool Overridden => IntersectingDistricts.Any(Overrides);

    private bool Overrides(District other) =>
        other.BorderPriority > District.BorderPriority || (other.BorderPriority == District.BorderPriority && other.Magnitude <= District.Magnitude);
}

/// <param name="FillSegments">The borders between districts of the group.</param>
/// <param name="OutlineSegments">The borders around the group.</param>
public readonly record struct SegmentGenerationResult(Segment[] FillSegments, Segment[] OutlineSegments);

public enum SegmentOrientation
{
    Horizontal = 0,
    Vertical = 1,
}

/// <param name="Width">How far the strip reaches to each side of the line.</param>
/// <param name="TextureScale">Repeats of the texture for each metre.</param>
[Authored]
public record struct SegmentSettings(float Width, float TextureScale, SegmentOrientation Orientation);
