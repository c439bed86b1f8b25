/*
 * Serves as the key by which ProgressBarRecord finds its colours.
 */
namespace Tarnwick.UIManagement.Components.ProgressBar;

public enum ProgressBarColorPreset
{
    Blue = 0,
    Yellow = 1,
    Red = 2,
    Purple = 3,
    Green = 4,
}
