using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Corvane.Tickwell;

/// <summary>
/// Trusts the time of a provider from its synchronisation on, until the connection or the player's attention is gone:
/// both times the clock may have been set. Untrusted, it shows the last time that it knew.
/// The game uses <c>Tarnwick.Core.Satellite</c> instead, which knows the server's time.
/// </summary>
public sealed class Satellite : Component, ISatellite
{
    private IDateTimeProvider _dateTimeProvider = new LocalDateTimeProvider();
    private CancellationTokenSource _cancellation = new();
    private Task? _sync;
    private DateTime _lastKnownTime;
    private bool _available;
    private bool _connected;

    public event Action? OnAvailable;
    public event Action? OnUnavailable;
    public event Action? OnConnected;
    public event Action? OnDisconnected;

    public DateTime Time => Available ? _dateTimeProvider.Now : _lastKnownTime;

    public bool Available => _connected && _available;

    public bool Connected
    {
        get => _connected;
        private set
        {
            if (_connected == value) return;
            _connected = value;
            if (value)
            {
                Synchronise();
                OnConnected?.Invoke();
                return;
            }
            OnDisconnected?.Invoke();
            _cancellation.Cancel();
            LoseTime();
        }
    }

    /// <summary>Whether the machine has a network.</summary>
    internal Func<bool> Reachable { get; set; } = static () => Device.Network != NetworkKind.None;

    public void Construct(IDateTimeProvider dateTimeProvider) => _dateTimeProvider = dateTimeProvider;

    protected override void Enabling() => Synchronise();

    protected override void Updating() => Connected = Reachable();

    protected override void FocusChanging(bool focused) => Attend(focused);

    protected override void PauseChanging(bool paused) => Attend(!paused);

    private void Attend(bool back)
    {
        if (!_connected) return;
        if (back) Synchronise();
        else _lastKnownTime = _dateTimeProvider.Now;
    }

    private void Synchronise()
    {
        if (!_connected || _sync is { IsCompleted: false }) return;
        LoseTime();
        _cancellation = new CancellationTokenSource();
        _sync = _dateTimeProvider.Sync()
            .ContinueWith(TrustTime, _cancellation.Token, TaskContinuationOptions.None, MainThread.Scheduler);
    }

    private void TrustTime(Task sync)
    {
        if (!sync.IsCompletedSuccessfully) return;
        _lastKnownTime = _dateTimeProvider.Now;
        if (_available) return;
        _available = true;
        Guard.Run(() => OnAvailable?.Invoke());
    }

    private void LoseTime()
    {
        if (!_available) return;
        _available = false;
        OnUnavailable?.Invoke();
    }
}
