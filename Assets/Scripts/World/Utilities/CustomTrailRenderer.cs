/*
 * Samples the object's position at intervals, drops samples that are too old or too many, and
 * hands the line renderer a curve through the rest. All of it happens in Updating: _points holds
 * the samples, oldest first, and _smoothed is rebuilt from them each time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Draws a smooth line through the places where its object has been lately.</summary>
public sealed class CustomTrailRenderer : Component
{
    private readonly List<(Vector3 Position, double Time)> _points = [];
    private readonly List<Vector3> _smoothed = [];
    private double _lastUpdateTime;

    [Authored] private float trailDuration = 1;
    [Authored] private int maxTrailPoints = 50;
    [Authored] private float updateInterval = 0.05f;
    [Authored] private int interpolationSteps = 10;
    [Authored(Required = true)] private LineRenderer lineRenderer = null!;

    protected override void Updating()
    {
        while (_points.Count > 0 && Time.Now - _points[0].Time > trailDuration) _points.RemoveAt(0);
        if (Time.Now - _lastUpdateTime >= updateInterval)
        {
            _points.Add((Transform.Position, _lastUpdateTime = Time.Now));
            if (_points.Count > maxTrailPoints) _points.RemoveAt(0);
        }
        _smoothed.Clear();
        for (var i = 0; i < _points.Count - 1; i++)
            for (var step = 0; step < interpolationSteps; step++)
                _smoothed.Add(CatmullRom(Point(i - 1), Point(i), Point(i + 1), Point(i + 2), (float)step / interpolationSteps));
        // The steps stop short of 1, so the newest sample is added by itself. Three samples with
        // 10 steps give 2 * 10 + 1 = 21 positions.
        if (_points.Count > 0) _smoothed.Add(_points[^1].Position);
        lineRenderer.SetPositions(_smoothed);
    }

    private static Vector3 CatmullRom(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) =>
        0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + (3 * p1 - p0 - 3 * p2 + p3) * t * t * t);

    /// <summary>
    /// Clamping repeats the end samples, since the curve needs a neighbour on both sides: Point(-1)
    /// is the first sample again.
    /// </summary>
    private Vector3 Point(int index) => _points[Math.Clamp(index, 0, _points.Count - 1)].Position;
}
