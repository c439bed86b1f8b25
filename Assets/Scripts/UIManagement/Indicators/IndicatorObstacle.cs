using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Indicators;

/// <summary>Put this on a button or counter at the edge of the street, and edge indicators stay beside it.</summary>
public sealed class IndicatorObstacle : CanvasComponent
{
    private IndicatorObstacles? _obstacles;

    /// <summary>The service is null when a layout is shown outside the game.</summary>
    public void Construct(IndicatorObstacles? obstacles = null) => _obstacles = obstacles;

    protected override void Enabling() => _obstacles?.Add(RectTransform);

    protected override void Disabling() => _obstacles?.Remove(RectTransform);
}

/// <summary>Keeps the edge indicators clear of all obstacles that are shown at the moment, and of each other.</summary>
public sealed class IndicatorObstacles
{
    private const int Steps = 64;

    private readonly List<RectTransform> _shown = [];
    private readonly List<ScreenSpaceIndicator> _indicators = [];

    /// <summary>Whether another indicator that matters more already points from about this place, or another target of the kind is seen there.</summary>
    internal bool IsTaken(ScreenSpaceIndicator own)
    {
        foreach (var other in _indicators)
            if (other != own && (other.Shown ? own.YieldsTo(other) : other.InSight && other.LooksLike(own)) && other.Touches(own)) return true;
        return false;
    }

    internal void Add(ScreenSpaceIndicator indicator) => _indicators.Add(indicator);

    internal void Remove(ScreenSpaceIndicator indicator) => _indicators.Remove(indicator);

    /// <summary>Returns the share of the way to the window's middle that takes a pixel clear of all obstacles. The distance is in canvas units.</summary>
    public float FindInset(Vector2 pixel, float distance)
    {
        var step = 0;
        while (step < Steps && IsCovered(Vector2.Lerp(pixel, Window.Size / 2, (float)step / Steps), distance)) step++;
        return (float)step / Steps;
    }

    internal void Add(RectTransform obstacle) => _shown.Add(obstacle);

    internal void Remove(RectTransform obstacle) => _shown.Remove(obstacle);

    private bool IsCovered(Vector2 pixel, float distance)
    {
        foreach (var obstacle in _shown)
            if (obstacle.TryFromScreen(pixel, out var point) && obstacle.Rect.Grow(distance).Contains(point)) return true;
        return false;
    }
}
