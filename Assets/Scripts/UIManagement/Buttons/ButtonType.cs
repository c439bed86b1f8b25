namespace Tarnwick.UIManagement.Buttons;

/// <summary>What a button means, and so its colour.</summary>
public enum ButtonType
{
    Positive = 0,
    Destructive = 1,
    Neutral = 2,
    Disabled = 3,
    Ad = 4,
    Purple = 5,
    Orange = 6,
    Yellow = 7,
    Brown = 8,
}
