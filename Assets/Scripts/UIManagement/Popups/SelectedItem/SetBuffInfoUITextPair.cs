using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <param name="ItemAmount">The number of pieces that the bonus needs.</param>
public readonly record struct SetBuffInfoRequest(string Title, string Value, int ItemAmount, bool Active);

/// <summary>One bonus of a set. It is dimmed until the player wears enough pieces.</summary>
public sealed class SetBuffInfoUITextPair : Component
{
    [Authored(Required = true)] private UITextPair uiTextPair = null!;
    [Authored(Required = true)] private Label itemAmountField = null!;
    [Authored(Required = true)] private Sprite activeIcon = null!;
    [Authored(Required = true)] private Sprite deactiveIcon = null!;
    [Authored] private float inactiveAlpha = 0.4f;

    public void Setup(SetBuffInfoRequest request)
    {
        itemAmountField.Text = $"{request.ItemAmount}";
        uiTextPair.CanvasGroup!.Alpha = request.Active ? 1 : inactiveAlpha;
        uiTextPair.UITextPairRequest = new UITextPairRequest
        {
            Title = request.Title, Value = request.Value, Sprite = request.Active ? activeIcon : deactiveIcon,
        };
    }
}
