/*
 * Polls the network monitor once a second and turns its answer into the connected and available
 * states with their events, while the time itself comes from the server time provider. Initialize
 * takes the first reading and starts the watcher; Dispose kills it. Sync withdraws availability
 * while the clock is read and gives it back on success.
 */
using System;
using System.Collections;
using System.Threading;
using System.Threading.Tasks;
using Corvane.ProcessManagement;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend.Network;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core;

/// <summary>
/// The game's trusted time: the server's clock as far as it is known, and whether timed actions may rely on it now.
/// </summary>
public sealed class Satellite(NetworkMonitor networkMonitor, ProcessManager processManager, ServerTimeProvider serverTimeProvider)
    : ISatellite, IInitialize, IDisposable
{
    private const float RETRY_DELAY = 1;

    private readonly ProcessHandle _watcherProcess = new("Satellite/Watcher");
    private bool _available;
    private bool _connected;

    public event Action? OnAvailable;
    public event Action? OnUnavailable;
    public event Action? OnConnected;
    public event Action? OnDisconnected;

    public DateTime Time => serverTimeProvider.Now;

    /// <summary>
    /// Both must hold: a Sync that ends while offline sets the inner flag, yet the time doesn't
    /// count as available without a connection.
    /// </summary>
    public bool Available => _connected && _available;

    public bool Connected => _connected;

    public void Initialize()
    {
        SetConnected(networkMonitor.Online);
        processManager.Run(_watcherProcess, Watch());
    }

    public void Dispose() => processManager.Kill(_watcherProcess);

    /// <summary>Reads the server's clock. Without success the time stays untrusted until the next connection.</summary>
    public async Task Sync(CancellationToken canceller)
    {
        SetAvailable(false);
        await serverTimeProvider.Sync(canceller);
        SetAvailable(true);
    }

    private IEnumerator Watch()
    {
        var wait = new WaitRealSeconds(RETRY_DELAY);
        while (true)
        {
            yield return wait;
            SetConnected(networkMonitor.Online);
        }
    }

    private void SetConnected(bool connected)
    {
        // Polling mostly repeats the same answer. Only a change passes, so the events come once
        // per change.
        if (_connected == connected) return;
        _connected = connected;
        if (connected)
        {
            // Comes before OnConnected, so that its handlers can already rely on the time.
            SetAvailable(true);
            OnConnected.TryInvoke();
        }
        else
        {
            OnDisconnected.TryInvoke();
            SetAvailable(false);
        }
    }

    private void SetAvailable(bool available)
    {
        if (_available == available) return;
        _available = available;
        (available ? OnAvailable : OnUnavailable).TryInvoke();
    }
}
