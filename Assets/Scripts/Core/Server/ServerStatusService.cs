/*
 * Reads the status document until it names a server for this player, then keeps the list and the
 * chosen server for others. Initialize starts the search at once when online, else at the first
 * connectivity change; Start sets Loaded after it, and only then may the refresh loop run. The
 * first search and the later refreshes share FetchOrFail, which fills Servers and ActiveServer.
 * The id of the chosen server is kept in the preferences.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Registries;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core.Server;

/// <summary>Knows the game servers, and which of them the player plays on.</summary>
public sealed class ServerStatusService(ILogger logger, AssetManager assetManager, NetworkMonitor networkMonitor) : IInitialize, IDisposable
{
    private const string DEFAULT_SERVER_ID = "default";
    private const float FETCH_COOLDOWN = 5;
    private const float FETCH_RETRY_COOLDOWN = 2;
    private const int MAX_FETCH_ATTEMPTS = 3;
    private ServerResponse _activeServer;
    private bool _refresh;
    /// <summary>
    /// Whether a loop is running, while _refresh is only the wish for one. If the wish goes off and
    /// on again during a delay, the old loop goes on and no second one starts.
    /// </summary>
    private bool _refreshing;

    /// <summary>Once, when a server is known. Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    public event Action? OnFetched;

    /// <summary>No server could be found so far. The search goes on.</summary>
    public event Action<Exception>? OnConnectionNotEstablished;

    public event Action<ServerResponse>? OnActiveServerChange;

    public bool Loaded { get; private set; }

    /// <summary>By server id.</summary>
    public IReadOnlyDictionary<string, ServerResponse> Servers { get; private set; } = new Dictionary<string, ServerResponse>();

    public string DeviceId => Server.DeviceId.Value;

    /// <summary>
    /// Without a stored choice this is "default". StatusDocument files the default server under its
    /// own id, so unless that id is "default" too, the lookup in FetchOrFail misses and the
    /// document's default is taken.
    /// </summary>
    public string ActiveServerId => Preferences.Has(RegistryConstants.ACTIVE_SERVER_ID)
        ? Preferences.GetText(RegistryConstants.ACTIVE_SERVER_ID)
        : DEFAULT_SERVER_ID;

    /// <summary>The player's choice, with its newest state.</summary>
    public ServerResponse ActiveServer
    {
        get => _activeServer;
        set
        {
            // A newer state of the same server replaces the old one silently: from "a" to "a"
            // nothing is stored or raised. The first server has no predecessor with an id, so it
            // counts as a change.
            var known = !string.IsNullOrEmpty(_activeServer.Id) && _activeServer.Id == value.Id;
            _activeServer = value;
            if (known) return;
            Preferences.Set(RegistryConstants.ACTIVE_SERVER_ID, value.Id ?? "");
            OnActiveServerChange.TryInvoke(value);
        }
    }

    /// <summary>Whether the list is read again and again, as while the player looks at it.</summary>
    public bool Refresh
    {
        get => _refresh;
        set
        {
            _refresh = value;
            // Before Loaded the wish is only remembered, and Start takes it up later.
            if (value && Loaded && !_refreshing) RefreshLoop(App.Exit).Forget();
        }
    }

    public void Initialize()
    {
        if (networkMonitor.Online) Start(App.Exit).Forget();
        else networkMonitor.OnConnectivityChange += OnConnectivityChange;
    }

    public void Dispose()
    {
        Refresh = false;
        networkMonitor.OnConnectivityChange -= OnConnectivityChange;
    }

    /// <summary>Returns when a server is known, however long that takes.</summary>
    public async Task EstablishConnection(CancellationToken canceller)
    {
        var reported = false;
        // The count serves the report and doesn't limit the search. If the failures are not of the
        // unreachable kind, the third attempt is reported, after two pauses of 2 seconds.
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                await FetchOrFail(canceller);
                return;
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                // Told once: at once when nobody listens there, else after a few attempts.
                if (!reported && (failure.IsUnreachable() || attempt == MAX_FETCH_ATTEMPTS))
                {
                    reported = true;
                    Report(failure);
                }
            }
            // Unscaled, so that a time scale of 0 doesn't hold up the search.
            await Tasks.Delay(FETCH_RETRY_COOLDOWN, canceller, scaled: false);
        }
    }

    /// <summary>Reads the list once; true when it names a server for this player.</summary>
    public async Task<bool> Fetch(CancellationToken canceller)
    {
        try
        {
            await FetchOrFail(canceller);
            return true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The caller learns only that it failed. The refresh loop then waits 2 seconds instead
            // of 5.
            return false;
        }
    }

    private void OnConnectivityChange(bool online)
    {
        // Unsubscribes first, so that a later change doesn't start a second search.
        networkMonitor.OnConnectivityChange -= OnConnectivityChange;
        Start(App.Exit).Forget();
    }

    private async Task Start(CancellationToken canceller)
    {
        await EstablishConnection(canceller);
        Loaded = true;
        // Assigns the flag to itself to run the setter again, which starts the loop if someone
        // asked for it before Loaded was true.
        Refresh = _refresh;
        OnLoaded.TryInvoke();
    }

    private async Task FetchOrFail(CancellationToken canceller)
    {
        var document = await StatusDocument.Fetch(assetManager.References.ServerRecord.Config.Url, Server.DeviceId.Hash, canceller);
        Servers = document.Servers;
        // The stored choice goes first. If it is "b" and the document no longer lists "b", the
        // default takes over, and the setter stores its id as the new choice.
        if (Servers.TryGetValue(ActiveServerId, out var chosen)) ActiveServer = chosen;
        else if (document.Default.NotDefault()) ActiveServer = document.Default;
        else throw new InvalidOperationException("Active server not found");
        // Raised last, so that handlers find Servers and ActiveServer from the same document.
        OnFetched.TryInvoke();
    }

    private async Task RefreshLoop(CancellationToken canceller)
    {
        _refreshing = true;
        try
        {
            while (_refresh) await Tasks.Delay(await Fetch(canceller) ? FETCH_COOLDOWN : FETCH_RETRY_COOLDOWN, canceller, scaled: false);
        }
        finally
        {
            // Reset even when the loop ends by cancellation, as a flag left set would keep every
            // later loop from starting.
            _refreshing = false;
        }
    }

    private void Report(Exception failure)
    {
        logger.Error($"[ServerStatusService] Failed to establish connection:\n{failure}");
        OnConnectionNotEstablished.TryInvoke(failure);
    }
}
