using Engine;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using static Workbench.Driver;

namespace Workbench;

/// <summary>The town with all its quarters, as no single chapter shows it.</summary>
public static class WholeTown
{
    /// <summary>A saved game in which the bridge is down, the streets are mended and the jetty stands.</summary>
    public const string Opened = "everything open; construction bridge town-bridge built=2; construction jetty town-jetty built=1; "
        + "construction road town-road built=2; construction street town-street built=1";

    public static void Enter()
    {
        var (levels, record) = (Get<LevelManager>(), Content.Get<LevelRecord>("Records/Gallery/WholeTown"));
        levels.Load(new LoadLevelRequest(record), LevelLoadingSettings.UnloadCached);
        RunUntil(() => levels.Loaded && levels.Active!.Entity.Id == record.Id && !Get<LoadingScreen>().Object.ActiveSelf);
    }
}
