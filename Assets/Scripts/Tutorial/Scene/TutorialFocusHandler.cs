using Engine;

namespace Tarnwick.Tutorial;

/// <summary>The sorting that a canvas had before it was lifted.</summary>
public readonly record struct CanvasOverrideDto(bool OverrideSorting, int SortingOrder);

/// <summary>While it is enabled, its object is drawn and pressed above the tutorial's overlay.</summary>
public sealed class TutorialFocusHandler : Component
{
    public const int CANVAS_SORTING_ORDER = 11300;

    private Canvas _canvas = null!;
    private CanvasOverrideDto _cachedCanvas;

    protected override void Enabling()
    {
        // Added components stay, because a canvas without an order of its own changes nothing.
        _canvas = Get<Canvas>() ?? Object.Add<Canvas>();
        if (Get<CanvasRaycaster>() is null) Object.Add<CanvasRaycaster>();
        _cachedCanvas = new CanvasOverrideDto(_canvas.OverrideSorting, _canvas.SortingOrder);
        (_canvas.OverrideSorting, _canvas.SortingOrder) = (true, CANVAS_SORTING_ORDER);
    }

    protected override void Disabling()
    {
        if (_canvas.IsAlive()) (_canvas.OverrideSorting, _canvas.SortingOrder) = _cachedCanvas;
    }
}
