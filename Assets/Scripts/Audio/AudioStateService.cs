using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Audio;

/// <summary>Knows where the player is, as far as sound is concerned. Music follows the context; the sounds of the world follow the state.</summary>
public sealed class AudioStateService
{
    private Context _previousContext;

    /// <summary>Each name is also the key of that context's music.</summary>
    public enum Context
    {
        Init = 0,
        MainLevel = 1,
        HeistLevel = 2,
        HeistTimer = 3,
        Drone = 4,
        City = 5,
        Cutscene = 6,
    }

    public enum State
    {
        Loading = 0,
        OnFoot = 1,
        Overview = 2,
        Suspended = 3,
    }

    public event Action<Context>? OnContextChange;
    public event Action<State>? OnStateChange;

    public Context CurrentContext { get; private set; }

    public State CurrentState { get; private set; }

    public void SetContext(Context context)
    {
        if (context == CurrentContext) return;
        (_previousContext, CurrentContext) = (CurrentContext, context);
        OnContextChange.TryInvoke(context);
        // A handler may have set another context meanwhile.
        var state = StateOf(CurrentContext);
        if (state == CurrentState) return;
        CurrentState = state;
        OnStateChange.TryInvoke(state);
    }

    /// <summary>Only one context is remembered, so a second call comes back to where the first one started.</summary>
    public void RevertToPrevious() => SetContext(_previousContext);

    private static State StateOf(Context context) => context switch
    {
        Context.Init => State.Loading,
        Context.Drone or Context.City => State.Overview,
        Context.Cutscene => State.Suspended,
        _ => State.OnFoot,
    };
}
