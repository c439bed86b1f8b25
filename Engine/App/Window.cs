using System;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading;
using Raylib_cs;

namespace Engine;

/// <summary>The game's window and its main loop. Tests run the engine without a window.</summary>
public static class Window
{
    private const int DefaultFrameRate = 60;

    /// <summary>The fraction of the display that a new window takes. The rest is for its title and the desktop's own bars.</summary>
    private const float ComfortableShare = 0.86f;

    /// <summary>A minimised window draws nothing and runs ten frames a second, which keeps timers and the connection alive.</summary>
    private static readonly TimeSpan MinimisedFrame = TimeSpan.FromSeconds(0.1);

    private static int _frameRate = DefaultFrameRate;
    private static (int Width, int Height) _reportedSize;
    private static double _nextDisplayCheck;
    private static string? _picture;
    private static bool _keepsPlace;
    private static bool _hand;

    public static bool IsOpen { get; private set; }

    internal static int Openings { get; private set; }

    /// <summary>The width in pixels.</summary>
    public static int Width { get; private set; } = 1280;

    public static int Height { get; private set; } = 720;

    public static Vector2 Size => new(Width, Height);

    /// <summary>If false, frames run without rendering, for runs where only the last picture matters.</summary>
    public static bool Draws { get; set; } = true;

    /// <summary>The size in pixels and the refresh rate of the display that the window is on.</summary>
    public static (Vector2 Size, int Rate) Display
    {
        get
        {
            if (!IsOpen) return (Size, DefaultFrameRate);
            var display = Raylib.GetCurrentMonitor();
            var rate = Raylib.GetMonitorRefreshRate(display);
            return (new Vector2(Raylib.GetMonitorWidth(display), Raylib.GetMonitorHeight(display)), rate > 0 ? rate : DefaultFrameRate);
        }
    }

    /// <summary>Without borders, over the whole display. Players switch it with F11 or Alt and Enter.</summary>
    public static bool IsFullScreen
    {
        get => IsOpen && Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (IsOpen && value != IsFullScreen) Raylib.ToggleBorderlessWindowed();
        }
    }

    /// <summary>The frame rate limit, or -1 for the default. Frames wait for the display unless this is 0, which means no limit at all.</summary>
    public static int FrameRate
    {
        get => _frameRate;
        set
        {
            _frameRate = value;
            if (IsOpen) LimitFrames();
        }
    }

    /// <summary>Opens the window. If the machine can't render, the <see cref="WindowException"/> says why in one sentence.</summary>
    public static void Open(string title, int width, int height, bool visible = true)
    {
        // Check this first: the library itself would end the program, while an exception lets it clean up.
        if (!WindowLibrary.HasDisplay) throw WindowException.NoWindow;
        // Load this library now. It is first used inside a frame, where a missing file would only be logged again and again.
        NativeLibrary.Load("libSkiaSharp", typeof(SkiaSharp.SKBitmap).Assembly, null);
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow;
        if (!visible) flags |= ConfigFlags.HiddenWindow;
        Raylib.SetConfigFlags(flags);
        WindowLibrary.Open(width, height, title);
        Gl.Load();
        Raylib.SetExitKey(KeyboardKey.Null);
        Device.ReadGraphics();
        FrameTimings.BeginWindow();
        if (visible) SoundCard.Open();
        IsOpen = true;
        Draws = true;
        Openings++;
        LimitFrames();
        _nextDisplayCheck = 0;
        (Width, Height) = _reportedSize = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        FrameLoop.Add(FramePhase.Window, Listen);
        WorldRenderer.Start();
    }

    /// <summary>
    /// Opens it where the player left it. At first, or with a height given, it is 16:9 in the middle of the display, as large as that
    /// comfortably allows.
    /// </summary>
    public static void OpenOnDesktop(string title, int? height = null)
    {
        // The display's size is known only once there is a window, so the window stays hidden until it has its final size.
        Open(title, Width, Height, visible: false);
        var display = Display.Size;
        var tall = height ?? (int)(MathF.Min(display.Y, display.X * 9 / 16) * ComfortableShare) / 9 * 9;
        var wide = tall * 16 / 9;
        var density = (float)Width / Raylib.GetScreenWidth();
        Raylib.SetWindowMinSize(240, 320);
        Raylib.SetWindowSize(wide, tall);
        var corner = Raylib.GetMonitorPosition(Raylib.GetCurrentMonitor()) + Vector2.Max(display - new Vector2(wide, tall), Vector2.Zero) / 2;
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        _keepsPlace = height is null;
        var full = _keepsPlace && WindowPlace.Restore();
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        IsFullScreen = full;
        (Width, Height) = ((int)(Raylib.GetScreenWidth() * density), (int)(Raylib.GetScreenHeight() * density));
        LimitFrames();
        SoundCard.Open();
        Draw(CanvasRenderer.WarmUp);
    }

    /// <summary>Sets the icon in the title bar and the task bar. macOS takes its icon from the application bundle instead.</summary>
    public static unsafe void SetIcon(Sprite icon)
    {
        const int side = 128;
        if (!IsOpen || OperatingSystem.IsMacOS()) return;
        var pixels = icon.Rasterise(side, side);
        // The desktop expects colours without premultiplied alpha.
        for (var i = 0; i < pixels.Length; i++)
            if (i % 4 != 3) pixels[i] = (byte)(pixels[i] * 255 / Math.Max((int)pixels[i | 3], 1));
        fixed (byte* data = pixels)
            Raylib.SetWindowIcon(new Raylib_cs.Image { Data = data, Width = side, Height = side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
    }

    /// <summary>Runs frames until the player closes the window or the game quits.</summary>
    public static void Run()
    {
        var clock = Stopwatch.StartNew();
        var last = clock.Elapsed;
        while (!App.IsQuitting)
        {
            var now = clock.Elapsed;
            FrameLoop.Step((float)(now - last).TotalSeconds);
            last = now;
        }
    }

    /// <summary>Resizes the window as if the player had dragged its corner. Without a window, only the stored size changes.</summary>
    public static void Resize(int width, int height)
    {
        if (IsOpen) Raylib.SetWindowSize(width, height);
        (Width, Height) = (width, height);
    }

    /// <summary>The mouse pointer becomes a hand over what can be pressed.</summary>
    internal static void ShowHand(bool hand)
    {
        if (!IsOpen || _hand == hand) return;
        _hand = hand;
        Raylib.SetMouseCursor(hand ? MouseCursor.PointingHand : MouseCursor.Default);
    }

    /// <summary>Puts a text on the clipboard.</summary>
    public static void Copy(string text)
    {
        if (IsOpen) Raylib.SetClipboardText(text);
    }

    /// <summary>Saves the next frame as a PNG file.</summary>
    public static void SavePicture(string file) => _picture = file;

    public static void Close()
    {
        if (!IsOpen) return;
        WorldRenderer.Stop();
        DisplaySleep.Prevent(false);
        IsOpen = _keepsPlace = _hand = false;
        SoundCard.Close();
        Raylib.CloseWindow();
    }

    /// <summary>Renders one frame into the window, if there is one.</summary>
    internal static void Draw(Action draw)
    {
        if (!IsOpen || !Draws) return;
        if (App.Paused)
        {
            Idle();
            return;
        }
        Raylib.BeginDrawing();
        FrameTimings.MeasureDrawing(draw);
        if (_picture is not null) WritePicture(_picture);
        _picture = null;
        WindowInput.WatchForTaps();
        // The library waits here until the next frame is due, and that time isn't work.
        FrameTimings.Pause();
        Raylib.EndDrawing();
        FrameTimings.Resume();
    }

    private static void Idle()
    {
        FrameTimings.Pause();
        Thread.Sleep(MinimisedFrame);
        Raylib.PollInputEvents();
        FrameTimings.Resume();
    }

    private static void LimitFrames()
    {
        // Some drivers make a hidden window wait a whole second for its vertical sync.
        var synced = _frameRate != 0 && !Raylib.IsWindowHidden();
        if (synced) Raylib.SetWindowState(ConfigFlags.VSyncHint);
        else Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        var wanted = _frameRate < 0 ? DefaultFrameRate : _frameRate;
        var display = Display.Rate;
        // The timer remains for drivers that ignore the sync. It runs slightly ahead of the display, so that it never misses a refresh.
        Raylib.SetTargetFPS(synced && wanted >= display ? display + 1 : wanted);
    }

    private static void WritePicture(string file)
    {
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        // The library can save only into its own folder, so it encodes the picture and we write the file.
        var size = 0;
        unsafe
        {
            using var kind = ".png".ToUtf8Buffer();
            var bytes = Raylib.ExportImageToMemory(image, kind.AsPointer(), &size);
            System.IO.File.WriteAllBytes(file, new ReadOnlySpan<byte>(bytes, size));
            Raylib.MemFree(bytes);
        }
        Raylib.UnloadImage(image);
    }

    private static void Listen()
    {
        if (Raylib.WindowShouldClose()) App.Quit();
        // Players watch their countdowns while they work in another window, so only minimising counts as losing the focus.
        var minimised = Raylib.IsWindowMinimized();
        App.SetPause(minimised);
        App.SetFocus(!minimised);
        DisplaySleep.Prevent(!minimised && !Raylib.IsWindowHidden());
        if (minimised) return;
        var alt = Input.IsHeld(Key.LeftAlt) || Input.IsHeld(Key.RightAlt);
        if (Input.WasPressed(Key.F11) || (alt && Input.WasPressed(Key.Enter))) IsFullScreen = !IsFullScreen;
        ReadSize();
        if (Time.RealNow < _nextDisplayCheck) return;
        // The window may have moved to a display with another refresh rate.
        _nextDisplayCheck = Time.RealNow + 1;
        LimitFrames();
        if (_keepsPlace) WindowPlace.Remember(IsFullScreen);
    }

    /// <summary>The size in pixels also changes without a resize event, when the window moves to a display of another density.</summary>
    private static void ReadSize()
    {
        var size = (Width: Raylib.GetRenderWidth(), Height: Raylib.GetRenderHeight());
        if (size.Width == 0 || size.Height == 0 || (size == _reportedSize && !Raylib.IsWindowResized())) return;
        (Width, Height) = _reportedSize = size;
    }
}
