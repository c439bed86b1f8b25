/*
 * Tells whether a screen is open or closed; the default value is Opened.
 */
namespace Tarnwick.UIManagement;

public enum UIScreenState
{
    Opened = 0,
    Closed = 1,
}
