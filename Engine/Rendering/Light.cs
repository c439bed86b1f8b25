using System.Collections.Generic;

namespace Engine;

public enum LightType
{
    Spot,
    Directional,
    Point,

    /// <summary>Shines like a point.</summary>
    Area,
}

/// <summary>
/// Shines along its object's forward axis. The first directional light that a camera's layers know is its sun and
/// casts the shadows; where there is no light at all, a standard sun shines.
/// </summary>
public sealed class Light : Component
{
    internal static readonly List<Light> All = [];

    [Authored]
    public LightType Type { get; set; } = LightType.Directional;

    [Authored]
    public Color Color { get; set; } = Color.White;

    [Authored]
    public float Intensity { get; set; } = 1;

    /// <summary>Where a spot or point light ends, in metres.</summary>
    [Authored]
    public float Range { get; set; } = 10;

    /// <summary>The whole opening of a spot light, in degrees.</summary>
    [Authored]
    public float SpotAngle { get; set; } = 60;

    /// <summary>Cameras that see none of these layers do without the light.</summary>
    [Authored]
    public LayerMask CullingMask { get; set; } = LayerMask.All;

    protected internal override void Enabling() => All.Add(this);

    protected internal override void Disabling() => All.Remove(this);
}
