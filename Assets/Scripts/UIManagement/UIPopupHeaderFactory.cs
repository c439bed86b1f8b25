using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Spawns pooled popup headers from templates that are loaded on demand.</summary>
public sealed class UIPopupHeaderFactory(AssetManager assetManager, PoolManager poolManager)
{
    /// <summary>Returns null while the template is still loading. The header then appears when it has loaded.</summary>
    public SceneObject? CreateHeader(AssetReference reference, Transform parent)
    {
        SceneObject? header = null;
        assetManager.Request<SceneObject>(reference, template =>
        {
            if (!parent.IsAlive()) return;
            header = poolManager.Spawn(template);
            header.Transform.AttachTo(parent);
        });
        return header;
    }

    public void ReturnHeader(AssetReference reference, SceneObject header) =>
        assetManager.Request<SceneObject>(reference, template => poolManager.Return(template, header));
}
