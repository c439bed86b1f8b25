using Engine;

namespace Tarnwick.UIManagement.ExpressionPopups;

/// <summary>What a speech bubble says.</summary>
[Authored]
public sealed class ExpressionPopupSettings : Asset
{
    public string Text { get; set; } = "";

    /// <summary>In seconds.</summary>
    public float HideAfter { get; set; } = 2;

    /// <summary>How many metres over the speaker's feet.</summary>
    public float Offset { get; set; } = 2.4f;
}
