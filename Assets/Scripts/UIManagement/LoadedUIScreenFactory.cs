using System.Threading;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core.Scenes;

namespace Tarnwick.UIManagement;

public sealed class LoadedUIScreenFactory(AssetManager assetManager, SceneManager sceneManager, CancellationToken sessionCanceller)
{
    public LoadedUIScreen Create(AssetKey assetKey) => new(assetManager.Assets[assetKey], sceneManager, sessionCanceller);
}
