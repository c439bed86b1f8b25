using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Core;

/// <summary>The first code of the game: brings the root scene, then takes its own away.</summary>
public sealed class RootSceneLoader : Component
{
    [Authored(Required = true)] private AssetReference rootSceneAsset;

    protected override void Starting() => LoadRoot().Forget();

    private async Task LoadRoot()
    {
        await Engine.Scenes.Load(rootSceneAsset, Lifetime);
        Engine.Scenes.Unload(Object.Scene!).Forget();
    }
}
