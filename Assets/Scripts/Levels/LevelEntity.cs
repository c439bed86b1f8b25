/*
 * Holds the on-off state of a loaded level and takes its other data from the request that loaded
 * it. LevelInstaller switches it with the scene.
 */
using System;
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Levels;

public class LevelEntity(ILoadLevelRequest request, NpcStatScale npcStatScale) : ILevelEntity
{
    public event Action? OnEnabled;

    public event Action? OnDisabled;

    public string Id => request.Id;
    public LevelFeatures Features => request.Features;
    public AssetReference SceneAssetReference => request.SceneAssetReference;
    public LoadingGraphicsRecord? LoadingGraphicsRecord => request.LoadingGraphicsRecord;
    public LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord => request.PreloadableLoadingGraphicsRecord;
    public NpcStatScale NpcStatScale => npcStatScale;
    public bool Enabled { get; private set; }

    public void Enable()
    {
        // Changed before the event, so that handlers already read the new state. Disable keeps the
        // same order.
        Enabled = true;
        OnEnabled.TryInvoke();
    }

    public void Disable()
    {
        Enabled = false;
        OnDisabled.TryInvoke();
    }

    /// <summary>
    /// Builds the new request from this entity, so a restart keeps its data but gets its own
    /// callback.
    /// </summary>
    public virtual ILoadLevelRequest ToLoadRequest(Action onLoaded) => new LoadLevelRequest(this) { OnLoaded = onLoaded };
}
