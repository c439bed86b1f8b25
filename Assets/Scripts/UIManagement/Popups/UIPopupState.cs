/*
 * Holds a popup's target state, set before its animation starts.
 */
namespace Tarnwick.UIManagement.Popups;

public enum UIPopupState
{
    Opened = 0,
    Closed = 1,
}
