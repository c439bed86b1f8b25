using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement;

/// <summary>Loads the screens that have to open without a wait. The gameplay screen is the <see cref="UIManager"/>'s affair.</summary>
public sealed class ScreenLoadingService(ScreenManager screenManager, AssetManager assetManager) : IInitialize
{
    private static readonly string[] Preloaded = ["Empty", "Settings", "Inventory", "Boost", "Shop", "Overview", "Raid", "BattlePass"];

    /// <summary>One that the content has no key for is passed over.</summary>
    public void Initialize()
    {
        foreach (var id in Preloaded)
            if (ViewKeys.TryGetScreen(assetManager, id, out var key)) screenManager.Load<UIScreen>(key);
    }
}
