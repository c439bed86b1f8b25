using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Backend.Network;

/// <summary>
/// Asks the server now and then whether it is there. Offline after so many questions in a row without an answer.
/// Without a server to ask it has nothing to say against being online.
/// </summary>
public sealed class ServerProbe(float interval, int retries) : INetworkProbe, IInitialize
{
    private Func<CancellationToken, Task<bool>>? _ask;
    private int _failures;

    public event Action? OnChange;

    public bool Online { get; private set; } = true;

    /// <summary>Says whether the server answered; none while nobody is signed in.</summary>
    public Func<CancellationToken, Task<bool>>? Ask
    {
        get => _ask;
        set
        {
            // What one session has suffered doesn't count for the next.
            _ask = value;
            Count(0);
        }
    }

    public void Initialize() => Watch(App.Exit).Forget();

    private async Task Watch(CancellationToken canceller)
    {
        while (true)
        {
            await Tasks.Delay(interval, canceller, scaled: false);
            if (_ask is not { } ask) continue;
            var answered = await ask(canceller);
            if (ask == _ask) Count(answered ? 0 : _failures + 1);
        }
    }

    private void Count(int failures)
    {
        _failures = failures;
        var online = failures < retries;
        if (Online == online) return;
        Online = online;
        OnChange.TryInvoke();
    }
}
