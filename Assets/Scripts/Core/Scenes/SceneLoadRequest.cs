using Engine;

namespace Tarnwick.Core.Scenes;

public record struct SceneLoadRequest
{
    /// <summary>The scene to load beside the others. It also names the scene from then on.</summary>
    public AssetReference AssetReference { get; set; }

    public ISceneArgs? Args { get; set; }
}
