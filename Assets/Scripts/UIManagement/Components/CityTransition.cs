using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>The clouds that cover the window while the game switches between a level and the map or the gacha.</summary>
public sealed class CityTransition : UIManagerComponent
{
    private CancellationTokenSource? _toggleCts;

    [Authored(Required = true)] private Animator animator = null!;

    public override event Action? OnLoaded;

    /// <summary>The last transition that started was one that covers the window.</summary>
    public bool Opened { get; private set; }

    public bool Toggling => _toggleCts is not null;

    public override void OnPreload()
    {
        Object.SetActive(false);
        OnLoaded.TryInvoke();
    }

    /// <summary>Covers the window.</summary>
    public Task OpenAsync(CancellationToken canceller)
    {
        Object.SetActive(true);
        return Toggle(open: true, canceller);
    }

    /// <summary>Uncovers the window.</summary>
    public async Task CloseAsync(CancellationToken canceller)
    {
        // An inactive animator would never reach its state.
        if (Object.ActiveSelf) await Toggle(open: false, canceller);
        Object.SetActive(false);
    }

    /// <summary>Takes the cover away and cancels a transition that is running.</summary>
    public void CloseImmediately()
    {
        _toggleCts?.Cancel();
        (_toggleCts, Opened) = (null, false);
        Object.SetActive(false);
    }

    private async Task Toggle(bool open, CancellationToken canceller)
    {
        _toggleCts?.Cancel();
        using var source = _toggleCts = CancellationTokenSource.CreateLinkedTokenSource(canceller, Lifetime);
        Opened = open;
        animator.SetBool(AnimatorConstants.Open, open);
        try
        {
            await Tasks.WaitUntil(() => animator.GetState() is { NormalizedTime: >= 1 } state && state.Is(open ? "Open" : "Close"), source.Token);
        }
        finally
        {
            if (_toggleCts == source) _toggleCts = null;
        }
    }
}
