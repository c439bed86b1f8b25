namespace Tarnwick.UIManagement.Buttons;

/// <summary>How a button asks to be noticed. Its animator has a trigger of each name.</summary>
public enum ButtonAnimationType
{
    Disabled = 0,
    Negative = 1,
    Guide = 2,
    Highlight = 3,
    HigherTier = 4,
}
