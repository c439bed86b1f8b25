using System;

namespace Tarnwick.Levels;

[Flags]
public enum LevelLoadingSettings
{
    None = 0,

    /// <summary>The level that is left goes for good, even if it could be kept.</summary>
    UnloadCached = 1,

    /// <summary>A level that was kept stays hidden.</summary>
    SkipEnable = 2,

    /// <summary>Don't show the loading screen, because something else already covers the window.</summary>
    SkipScreen = 4,

    /// <summary>The loading screen comes without its show.</summary>
    SkipScreenZoomOut = 8,
}
