using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Where the player left the window. The next start puts it there again, as far as the displays of that day allow.</summary>
public static class WindowPlace
{
    private const string Place = "WindowPlace";
    private const string FullScreen = "WindowFullScreen";
    private const string Maximised = "WindowMaximised";

    internal static void Remember(bool fullScreen)
    {
        Preferences.Set(FullScreen, fullScreen ? 1 : 0);
        if (fullScreen) return;
        var maximised = Raylib.IsWindowMaximized();
        Preferences.Set(Maximised, maximised ? 1 : 0);
        if (maximised) return;
        var corner = Raylib.GetWindowPosition();
        Preferences.Set(Place, string.Create(CultureInfo.InvariantCulture,
            $"{(int)corner.X} {(int)corner.Y} {Raylib.GetScreenWidth()} {Raylib.GetScreenHeight()}"));
    }

    /// <summary>Moves the window there and says whether it should fill the display.</summary>
    internal static bool Restore()
    {
        if (Read() is { } place)
        {
            Raylib.SetWindowSize((int)place.Width, (int)place.Height);
            Raylib.SetWindowPosition((int)place.X, (int)place.Y);
        }
        if (Preferences.GetInt(Maximised) == 1) Raylib.MaximizeWindow();
        return Preferences.GetInt(FullScreen) == 1;
    }

    /// <summary>The whole window lies on the display that shows its middle. Without such a display it lies in the middle of the first.</summary>
    public static Rect Fit(Rect place, Rect[] displays)
    {
        var display = displays.FirstOrDefault(display => display.Contains(place.Center));
        var size = Vector2.Min(place.Size, (display.IsEmpty ? displays[0] : display).Size);
        return display.IsEmpty
            ? new Rect(displays[0].Center - size / 2, size)
            : new Rect(Vector2.Clamp(place.Min, display.Min, display.Max - size), size);
    }

    private static Rect? Read()
    {
        var numbers = Preferences.GetText(Place).Split(' ')
            .Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : 0).ToArray();
        if (numbers is not [var x, var y, > 0 and var width, > 0 and var height]) return null;
        var displays = Enumerable.Range(0, Math.Max(Raylib.GetMonitorCount(), 1))
            .Select(display => new Rect(Raylib.GetMonitorPosition(display), new Vector2(Raylib.GetMonitorWidth(display), Raylib.GetMonitorHeight(display))));
        return Fit(new Rect(x, y, width, height), [.. displays]);
    }
}
