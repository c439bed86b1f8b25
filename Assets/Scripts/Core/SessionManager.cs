/*
 * Stops the game's time, waits for the backend systems and for the player's refreshed state, then
 * loads the game scene and makes it the active one. SessionStart runs the initialization and the
 * refresh that these waits look for. Construct must come before Starting, and the waits take the
 * session's token.
 */
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Scenes;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;

namespace Tarnwick.Core;

/// <summary>Brings the game scene once the whole state of the player is here. Time stands still until the first level runs.</summary>
public sealed class SessionManager : Component
{
    private AssetManager _assetManager = null!;
    private SceneManager _sceneManager = null!;
    private BackendSystems _systems = null!;
    private ServerSystemRefreshService _refreshService = null!;
    private SessionSteps _steps = null!;
    private CancellationToken _session;

    public void Construct(
        AssetManager assetManager, SceneManager sceneManager, BackendSystems systems, ServerSystemRefreshService refreshService,
        SessionSteps steps, CancellationToken session)
    {
        _assetManager = assetManager;
        _sceneManager = sceneManager;
        _systems = systems;
        _refreshService = refreshService;
        _steps = steps;
        _session = session;
    }

    protected override void Starting() => LoadGame().Forget();

    private async Task LoadGame()
    {
        // Set before the first wait, so that scaled time stands still through the whole loading.
        Time.Scale = 0;
        await Tasks.WaitUntil(() => _systems.Initialized, _session);
        await Tasks.WaitUntil(() => _refreshService.Refreshed, _session);
        var scene = _assetManager.Content.GameScene;
        await _steps.Run("The city can't be opened", canceller => _sceneManager.Load(new SceneLoadRequest { AssetReference = scene }, canceller));
        // Must follow the load: Activate looks the scene up among the loaded ones and throws if it
        // isn't there.
        _sceneManager.Activate(scene);
    }
}
