using System;

namespace Tarnwick.UIManagement.Popups;

/// <summary>A message, and up to two buttons. Either closes it, whether or not it does more; with no button at all it stays.</summary>
/// <param name="ConfirmsLoss">The cancel button is the green one then, and all keys cancel.</param>
public readonly record struct ConfirmationPopupOpenRequest(
    string Title,
    string Description,
    string CancelButtonLabel = "cancel",
    string ConfirmButtonLabel = "confirm",
    bool CloseInstantly = false,
    Action? CancelButtonAction = null,
    Action? ConfirmButtonAction = null,
    Action? OnOpened = null,
    Action? OnClosed = null,
    bool ShowCancelButton = false,
    bool ShowConfirmButton = false,
    bool ShowCloseButton = false,
    bool ConfirmsLoss = false) : IPopupContext
{
    /// <summary>For the words of a message that must not be missed.</summary>
    public const string WARNING_COLOR_CODE = "#FFEA7D";
}
