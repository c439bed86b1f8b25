using System.Collections.Generic;

namespace Engine;

/// <summary>What the air of a place looks like: the light of its sky and its haze. The one switched on last counts.</summary>
public sealed class Atmosphere : Component
{
    private static readonly List<Atmosphere> All = [];
    private static readonly Atmosphere Standard = new();

    public static Atmosphere Current => All.Count > 0 ? All[^1] : Standard;

    /// <summary>Draws the background; its shader gets the view direction as the normal. If null, the background is the haze colour.</summary>
    [Authored]
    public Material? Skybox { get; set; }

    /// <summary>The ambient light on surfaces that face up.</summary>
    [Authored]
    public Color SkyLight { get; set; } = new(0.94f, 1.02f, 1.18f);

    /// <summary>The ambient light on surfaces that face down.</summary>
    [Authored]
    public Color GroundLight { get; set; } = new(1.0f, 0.95f, 1.0f);

    [Authored]
    public Color Haze { get; set; } = new(0.80f, 0.86f, 0.93f);

    /// <summary>How much of a far thing it covers at most.</summary>
    [Authored]
    public float HazeAmount { get; set; } = 0.85f;

    /// <summary>In metres from the camera.</summary>
    [Authored]
    public float HazeStart { get; set; } = 45;

    [Authored]
    public float HazeEnd { get; set; } = 220;

    /// <summary>How far from the camera things get shadows, in metres. The farther, the coarser they are.</summary>
    [Authored]
    public float ShadowReach { get; set; } = 90;

    /// <summary>Turn it off for views from far above: the ground shade covers only about a hundred metres.</summary>
    [Authored]
    public bool ShadesGround { get; set; } = true;

    protected internal override void Enabling() => All.Add(this);

    protected internal override void Disabling() => All.Remove(this);
}
