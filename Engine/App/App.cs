using System;
using System.ComponentModel;
using System.Diagnostics;
using System.IO;
using System.Reflection;
using System.Threading;

namespace Engine;

/// <summary>The running program: starting and ending it, its folder, and its focus.</summary>
public static class App
{
    private static CancellationTokenSource _exit = new();

    /// <summary>True while the window is visible, whether or not it has the keyboard.</summary>
    public static bool Focused { get; private set; } = true;

    public static bool Paused { get; private set; }

    public static bool IsQuitting { get; private set; }

    /// <summary>Cancelled when the program ends.</summary>
    public static CancellationToken Exit => _exit.Token;

    /// <summary>True for a debug build.</summary>
    public static bool IsDevelopment =>
#if DEBUG
        true;
#else
        false;
#endif

    public static string Name { get; } = Assembly.GetEntryAssembly()?.GetCustomAttribute<AssemblyProductAttribute>()?.Product ?? "";

    /// <summary>The version of the build, such as "1.0.0".</summary>
    public static string Version { get; } = typeof(App).Assembly.GetName().Version?.ToString(3) ?? "0.0.0";

    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    /// <summary>The folder for the player's files.</summary>
    public static string DataFolder { get; private set; } = Path.GetTempPath();

    /// <summary>False if the program was started without a data folder. Then nothing should be stored for a later run.</summary>
    public static bool KeepsData { get; private set; }

    /// <summary>Resets the engine and makes the calling thread the game thread. Without a data folder, preferences last only until the end.</summary>
    public static void Begin(string? dataFolder = null)
    {
        MainThread.Claim();
        DataFolder = dataFolder is null ? Path.GetTempPath() : Directory.CreateDirectory(dataFolder).FullName;
        KeepsData = dataFolder is not null;
        Preferences.Open(dataFolder);
        Credentials.Open(dataFolder);
        Time.Reset();
        FrameLoop.Reset();
        Physics.Begin();
        Navigation.Begin();
        AudioOutput.Begin();
        Input.Begin();
        Tweens.Begin();
        AnimationLoop.Begin();
        ParticleLoop.Begin();
        LookAtConstraint.Begin();
        Canvases.Begin();
        _exit = new CancellationTokenSource();
        IsQuitting = false;
        Focused = true;
        Paused = false;
    }

    /// <summary>Unloads all scenes, newest first, and resets the engine.</summary>
    public static void End()
    {
        Guard.Run(_exit, static exit => exit.Cancel());
        Scenes.Reset();
        Preferences.Save();
        Contexts.Reset();
        Canvases.End();
        HookLists.Clear();
        Routines.Clear();
        Tasks.Clear();
        BackgroundWork.Reset();
        Destruction.Clear();
        Content.Close();
        MainThread.Release();
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit()
    {
        if (IsQuitting) return;
        IsQuitting = true;
        HookLists.Run(HookKinds.Quitting, static c => c.Quitting());
        Preferences.Save();
        Guard.Run(_exit, static exit => exit.Cancel());
    }

    /// <summary>
    /// Opens a page in the player's browser. It accepts only complete http and https addresses, because anything else might
    /// start a program or open a file. For others it returns false.
    /// </summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)) return false;
        AddressOpener(uri.AbsoluteUri);
        return true;
    }

    /// <summary>Opens an address that has been checked. Tests replace it.</summary>
    public static Action<string> AddressOpener { get; set; } = static address =>
    {
        try
        {
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        }
        catch (Exception failure) when (failure is Win32Exception or InvalidOperationException)
        {
            Log.Warning($"no browser could be opened for {address}: {failure.Message}");
        }
    };

    /// <summary>Called by the window.</summary>
    public static void SetFocus(bool focused)
    {
        if (Focused == focused) return;
        Focused = focused;
        HookLists.Run(HookKinds.FocusChanging, static c => c.FocusChanging(Focused));
    }

    /// <summary>Called by the window when it is minimised or restored.</summary>
    public static void SetPause(bool paused)
    {
        if (Paused == paused) return;
        Paused = paused;
        if (paused) Preferences.Save();
        HookLists.Run(HookKinds.PauseChanging, static c => c.PauseChanging(Paused));
    }
}
