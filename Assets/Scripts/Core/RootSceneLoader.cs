using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Core;

/// <summary>The first code of the game: brings the root scene, then takes its own away.</summary>
public sealed class RootSceneLoader : Component
{
    [Authored(Required = true)] private AssetReference rootSceneAsset;

    /// <summary>Covers the window until the loading screen does.</summary>
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    protected override void Starting() => LoadRoot().Forget();

    private async Task LoadRoot()
    {
        await Engine.Scenes.Load(rootSceneAsset, Lifetime);
        canvasGroup.Alpha = 0;
        Engine.Scenes.Unload(Object.Scene!).Forget();
    }
}
