/*
 * Holds back the game's start until the network is online, Plexora is initialized, the assets are
 * loaded and the status service knows a server, in that order. Construct must have supplied the
 * services before Starting runs, because the waits poll their flags. Every wait also takes the
 * component's Lifetime. If the assets fail, the chain turns to a dialog instead and ends there.
 */
using System;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core;

/// <summary>Waits, one after the other, for all that a sign-in needs. Runs once: signing out doesn't repeat it.</summary>
public sealed class RootManager : Component
{
    private AssetManager _assetManager = null!;
    private NetworkMonitor _networkMonitor = null!;
    private ServerStatusService _serverStatusService = null!;
    private FailedStepDialog _dialog = null!;

    public event Action? OnPlexoraInitialized;

    /// <summary>Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    public bool Loaded { get; private set; }

    public void Construct(AssetManager assetManager, NetworkMonitor networkMonitor, ServerStatusService serverStatusService, FailedStepDialog dialog)
    {
        _assetManager = assetManager;
        _networkMonitor = networkMonitor;
        _serverStatusService = serverStatusService;
        _dialog = dialog;
    }

    protected override void Starting() => WaitForAll().Forget();

    private async Task WaitForAll()
    {
        await Tasks.WaitUntil(() => _networkMonitor.Online, Lifetime);
        await Tasks.WaitUntil(() => Plexora.initialized, Lifetime);
        OnPlexoraInitialized.TryInvoke();
        await Tasks.WaitUntil(() => _assetManager.Loaded || _assetManager.Failed, Lifetime);
        // Loaded stays false on this path and OnLoaded isn't raised, so the only ways on are a new
        // start or quitting.
        if (_assetManager.Failed)
        {
            await OfferToStartAgain();
            return;
        }
        await Tasks.WaitUntil(() => _serverStatusService.Loaded, Lifetime);
        // Set before the event, so that a handler that asks Loaded already sees true.
        Loaded = true;
        OnLoaded.TryInvoke();
    }

    private async Task OfferToStartAgain()
    {
        var retry = await _dialog.AskToRetry("Some of the game's files can't be read. If this stays so, install the game again.", "Exit", Lifetime);
        if (retry) await GameStart.RunAgain(Object.Scene!);
        else App.Quit();
    }
}
