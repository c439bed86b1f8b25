using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;

namespace Tarnwick.Pawns.Movement;

/// <summary>What a pawn touched in one physics step: ground that carries it, slopes that are too steep, and what it stands on.</summary>
internal sealed class GroundContacts
{
    // Anything that points down further than this is a ceiling.
    private const float STEEP_CONTACT_DOT_THRESHOLD = -0.01f;

    private readonly List<SurfaceRecord> _surfaces = [];
    private Vector3 _groundNormal;
    private Vector3 _steepNormal;

    public bool Ground { get; private set; }
    public bool Steep { get; private set; }

    /// <summary>The average normal of all ground that the pawn touches.</summary>
    public Vector3 GroundNormal => _groundNormal.Normalized();

    /// <summary>The average normal of all steep things that the pawn touches, or zero.</summary>
    public Vector3 SteepNormal => _steepNormal.Normalized();

    /// <summary>The body on which the pawn stands, which may carry it along.</summary>
    public Body? Connected { get; private set; }

    public void Add(in Contact contact, Vector3 up, float groundDotMin)
    {
        foreach (var point in contact.Points)
        {
            var rise = Vector3.Dot(point.Normal, up);
            if (rise >= groundDotMin)
            {
                AddGround(point.Normal, contact.OtherBody);
                if (contact.Other.Get<Surface>()?.Record is { } surface) _surfaces.Add(surface);
            }
            else if (rise > STEEP_CONTACT_DOT_THRESHOLD)
            {
                Steep = true;
                _steepNormal += point.Normal;
                if (!Ground) Connected = contact.OtherBody;
            }
        }
    }

    public void AddGround(Vector3 normal, Body? body)
    {
        Ground = true;
        _groundNormal += normal;
        Connected = body;
    }

    /// <summary>Between two steep walls a pawn stands, if together they carry it.</summary>
    public bool TryStandBetweenWalls(Vector3 up, float groundDotMin)
    {
        var normal = _steepNormal.Normalized();
        if (!Steep || Vector3.Dot(normal, up) < groundDotMin) return false;
        AddGround(normal, Connected);
        return true;
    }

    /// <summary>On the border between two, the one that the pawn came from.</summary>
    public SurfaceRecord? ChooseSurface(SurfaceRecord? current) =>
        _surfaces.Count == 0 ? null : current is not null && _surfaces.Contains(current) ? current : _surfaces[0];

    public void Clear()
    {
        _surfaces.Clear();
        Ground = Steep = false;
        _groundNormal = _steepNormal = Vector3.Zero;
        Connected = null;
    }
}
