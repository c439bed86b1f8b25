/*
 * Builds a screen from a key's asset and hands it the scene work of the screen created before it
 * for the same key.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core.Scenes;

namespace Tarnwick.UIManagement;

public sealed class LoadedUIScreenFactory(AssetManager assetManager, SceneManager sceneManager, CancellationToken sessionCanceller)
{
    private readonly Dictionary<AssetKey, LoadedUIScreen> _latest = [];

    /// <summary>
    /// The lookup runs before the assignment, so it finds the previous screen; a key's first screen
    /// gets a completed task.
    /// </summary>
    public LoadedUIScreen Create(AssetKey assetKey) => _latest[assetKey] =
        new(assetManager.Assets[assetKey], sceneManager, sessionCanceller, _latest.GetValueOrDefault(assetKey)?.SceneWork ?? Task.CompletedTask);
}
