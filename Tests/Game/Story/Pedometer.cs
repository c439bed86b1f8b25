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

    /// <summary>Call it in each frame. A ride by ferry or bus doesn't count, and neither does a run.</summary>
    public void Measure()
    {
        if (Driver.ServicesOf("Game") is null || !Get<PlayerPlaceService>().FreeInStreet || Get<PlayerSpawner>().Player is not { Pawn: not null, Controls.Enabled: true })
        {
            _last = null;
            return;
        }
        var place = PlayerPosition;
        if (_last is { } last)
        {
            Metres += Vector3.Distance(last, place);
            if (last.Z > MiddleOfCanal != place.Z > MiddleOfCanal) Crossings++;
        }
        _last = place;
    }
}
