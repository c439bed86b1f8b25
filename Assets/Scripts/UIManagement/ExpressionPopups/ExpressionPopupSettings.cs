using Engine;

namespace Tarnwick.UIManagement.ExpressionPopups;

public enum ExpressionPopupThemes
{
    Danger = 0,
    White = 1,
}

/// <summary>What a speech bubble says and how it looks.</summary>
[Authored]
public sealed class ExpressionPopupSettings : Asset
{
    public string Text { get; set; } = "";

    public ExpressionPopupThemes Theme { get; set; } = ExpressionPopupThemes.White;

    /// <summary>The seconds for which the bubble stays.</summary>
    public float HideAfter { get; set; } = 2;

    /// <summary>The height of the bubble above the speaker's feet, in metres.</summary>
    public float Offset { get; set; } = 2.4f;

    /// <summary>It must be a sprite of the sheet "Item".</summary>
    public Sprite? Icon { get; set; }

    /// <summary>The icon fills the bubble alone, and the text stands above it.</summary>
    public bool ShowIconInside { get; set; }
}
