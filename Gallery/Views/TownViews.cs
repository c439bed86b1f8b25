/*
 * Lists places of the town as named positions, which At turns into views that share the setup
 * WholeTown.Opened.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Gallery.Views;

public sealed class TownViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        At("Teleport", 39, 0, 4.4f),
        At("Wharf", -6, 0, -72),
        At("Wharf.workshop", 20, 0, -75.6f),
        At("Wharf.island", 9, 0, -103),
        At("Quarry", 62, 0, 1),
        At("Quarry.owl", 81, 1, 13),
        At("ClockSquare", 0, 0, 55),
        At("ClockSquare.tower", 0, 1, 73),
    ];

    /// <summary>
    /// The town is entered before the teleport, because the position is one inside it: Wharf ends
    /// at (-6, 0, -72).
    /// </summary>
    private static LiveView At(string name, float x, float y, float z) =>
        new(name, () => { WholeTown.Enter(); Teleport(new Vector3(x, y, z)); }, WholeTown.Opened);
}
