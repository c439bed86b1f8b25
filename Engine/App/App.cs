using System;
using System.Threading;

namespace Engine;

/// <summary>The running program: its start, its end and what the desktop tells it.</summary>
public static class App
{
    private static CancellationTokenSource _exit = new();

    public static event Action<bool>? OnFocusChanged;

    public static event Action<bool>? OnPauseChanged;

    public static event Action? OnQuitting;

    /// <summary>A window that never heard of focus counts as focused.</summary>
    public static bool Focused { get; private set; } = true;

    public static bool Paused { get; private set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>Cancelled when the program ends.</summary>
    public static CancellationToken Exit => _exit.Token;

    /// <summary>Makes the calling thread the game thread and everything new.</summary>
    public static void Begin()
    {
        MainThread.Claim();
        Time.Reset();
        FrameLoop.Reset();
        Physics.Begin();
        Navigation.Begin();
        Input.Begin();
        AnimationLoop.Begin();
        LookAtConstraint.Begin();
        Canvases.Begin();
        _exit = new CancellationTokenSource();
        IsQuitting = false;
        Focused = true;
        Paused = false;
    }

    /// <summary>Ends all scenes, newest first, and forgets everything.</summary>
    public static void End()
    {
        _exit.Cancel();
        Scenes.Reset();
        Contexts.Reset();
        Canvases.End();
        HookLists.Clear();
        Routines.Clear();
        Tasks.Clear();
        Destruction.Clear();
        Content.Close();
        OnFocusChanged = null;
        OnPauseChanged = null;
        OnQuitting = null;
        MainThread.Release();
    }

    /// <summary>The program ends after this frame.</summary>
    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        HookLists.Run(HookKinds.Quitting, static c => c.Quitting());
        OnQuitting?.Invoke();
        _exit.Cancel();
    }

    /// <summary>Told by the window.</summary>
    public static void SetFocus(bool focused)
    {
        if (Focused == focused) return;
        Focused = focused;
        HookLists.Run(HookKinds.FocusChanging, static c => c.FocusChanging(Focused));
        OnFocusChanged?.Invoke(focused);
    }

    /// <summary>Told by the window when it is minimised or comes back.</summary>
    public static void SetPause(bool paused)
    {
        if (Paused == paused) return;
        Paused = paused;
        HookLists.Run(HookKinds.PauseChanging, static c => c.PauseChanging(Paused));
        OnPauseChanged?.Invoke(paused);
    }
}
