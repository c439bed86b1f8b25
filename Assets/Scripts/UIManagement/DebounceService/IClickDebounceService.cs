using System.Numerics;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.DebounceService;

/// <summary>Keeps two clicks that come too close from both acting, whatever buttons they hit.</summary>
public interface IClickDebounceService
{
    bool Clickable { get; }

    /// <summary>In seconds.</summary>
    float DebounceDuration { get; }

    /// <summary>
    /// Whether a button has to ignore a click, because it is the second press of a double click. Any button ignores it if the first press has
    /// brought it up or uncovered it under the pointer, unless both lead back.
    /// </summary>
    bool IsSecondPress(Button button);

    /// <summary>A click acts now.</summary>
    /// <param name="button">What it presses.</param>
    /// <param name="pixel">Where it was.</param>
    void Register(Button button, Vector2 pixel);
}
