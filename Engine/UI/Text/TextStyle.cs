using System.Numerics;

namespace Engine;

/// <summary>How letters look beside their size and weight. Lengths are fractions of the font size, so one style fits every size.</summary>
public sealed class TextStyle : Asset
{
    /// <summary>White letters with a dark rim and a little shadow below: readable on everything.</summary>
    public static readonly TextStyle Default = new() { Name = "Default" };

    [Authored]
    public Color OutlineColor { get; set; } = Color.Parse("#1B2438");

    /// <summary>At most 0.12.</summary>
    [Authored]
    public float OutlineWidth { get; set; } = 0.055f;

    [Authored]
    public Color ShadowColor { get; set; } = Color.Parse("#0F172799");

    [Authored]
    public Vector2 ShadowOffset { get; set; } = new(0, -0.06f);

    [Authored]
    public float ShadowSoftness { get; set; } = 0.03f;

    /// <summary>Whether the first word shows a capital letter, also if the text is written without one.</summary>
    [Authored]
    public bool Capital { get; set; }
}
