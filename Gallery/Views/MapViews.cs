using System;
using System.Collections.Generic;
using System.Threading;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;

namespace Gallery.Views;

public sealed class MapViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("Map", () => OpenMap(), "everything open"),
    ];

    private static void OpenMap() => Wait(Get<WorldManager>().OpenAsync(new WorldManagerOpenRequest(Refresh: true), CancellationToken.None));
}
