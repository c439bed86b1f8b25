using System.Numerics;
using Engine;

namespace Tarnwick.Pawns.Movement;

/// <summary>What a pawn touched in one physics step: ground that carries it, slopes that are too steep, and what it stands on.</summary>
internal struct GroundContacts
{
    // Anything that points down further than this is a ceiling.
    private const float STEEP_CONTACT_DOT_THRESHOLD = -0.01f;

    private int _ground;
    private int _steep;
    private Vector3 _groundNormal;
    private Vector3 _steepNormal;

    public readonly bool OnGround => _ground > 0;

    /// <summary>Of all ground together.</summary>
    public readonly Vector3 GroundNormal => Vector3.Normalize(_groundNormal);

    /// <summary>What may carry the pawn along.</summary>
    public Body? Connected { get; private set; }

    public void Add(in Contact contact, Vector3 up, float groundDotMin)
    {
        foreach (var point in contact.Points)
        {
            var rise = Vector3.Dot(point.Normal, up);
            if (rise >= groundDotMin) AddGround(point.Normal, contact.OtherBody);
            else if (rise > STEEP_CONTACT_DOT_THRESHOLD)
            {
                _steep++;
                _steepNormal += point.Normal;
                if (_ground == 0) Connected = contact.OtherBody;
            }
        }
    }

    public void AddGround(Vector3 normal, Body? body)
    {
        _ground++;
        _groundNormal += normal;
        Connected = body;
    }

    /// <summary>Between two steep walls a pawn stands, if together they carry it.</summary>
    public bool TryStandBetweenWalls(Vector3 up, float groundDotMin)
    {
        if (_steep == 0) return false;
        var normal = Vector3.Normalize(_steepNormal);
        if (Vector3.Dot(normal, up) < groundDotMin) return false;
        AddGround(normal, Connected);
        return true;
    }
}
