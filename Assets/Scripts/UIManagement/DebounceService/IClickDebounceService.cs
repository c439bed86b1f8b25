using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.DebounceService;

/// <summary>Keeps two clicks that come too close from both acting, whatever buttons they hit.</summary>
public interface IClickDebounceService
{
    bool Clickable { get; }

    /// <summary>In seconds.</summary>
    float DebounceDuration { get; }

    /// <summary>
    /// Whether a click on a button would be the second press of a double click. The button may also be what the first press has brought up
    /// under the pointer.
    /// </summary>
    /// <param name="button">Where the button lies in the window.</param>
    bool IsSecondPress(Rect button);

    /// <summary>A click acts now.</summary>
    /// <param name="pixel">Where it was.</param>
    void Register(Vector2 pixel);
}
