using System.Numerics;
using Tarnwick.Players;

namespace Tarnwick.Tests.Story;

/// <summary>Counts how far the player walks in the streets, and how often he crosses the bridge to the Wharf.</summary>
internal sealed class Pedometer
{
    private const float MiddleOfCanal = -50;

    private Vector3? _last;

    public float Metres { get; private set; }

    public int Crossings { get; private set; }

    private static bool OnFoot =>
        ServicesOf("Game") is not null && Get<PlayerPlaceService>().FreeInStreet && Get<PlayerSpawner>().Player is { Pawn: not null, Controls.Enabled: true };

    /// <summary>Call it in each frame. A ride by ferry or bus doesn't count, and neither does a run.</summary>
    public void Measure()
    {
        var place = OnFoot ? PlayerPosition : (Vector3?)null;
        if ((_last, place) is ({ } last, { } now))
        {
            Metres += Vector3.Distance(last, now);
            if (last.Z > MiddleOfCanal != now.Z > MiddleOfCanal) Crossings++;
        }
        _last = place;
    }
}
