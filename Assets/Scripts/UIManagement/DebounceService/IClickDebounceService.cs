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
    /// Whether a click on a button would be the second press of a double click. The button may also be what the first press has brought up
    /// or uncovered under the pointer.
    /// </summary>
    bool IsSecondPress(Button button);

    /// <summary>A click acts now.</summary>
    /// <param name="button">What it presses.</param>
    /// <param name="pixel">Where it was.</param>
    void Register(Button button, Vector2 pixel);
}
