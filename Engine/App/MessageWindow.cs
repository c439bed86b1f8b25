using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Shows why the program can't start, where there is no <see cref="SystemMessage"/>. It needs no content and no frame loop.</summary>
public static class MessageWindow
{
    private const int Width = 720;
    private const int Height = 200;
    private const int Margin = 32;
    private const int FontSize = 24;

    /// <summary>Returns when the player closes the window or the time is up. The game's own window must be closed before.</summary>
    public static void Show(string title, string message, TimeSpan longest)
    {
        if (!WindowLibrary.HasDisplay) return;
        WindowLibrary.Open(Width, Height, title);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Raylib.SetTargetFPS(20);
        var letters = message.EnumerateRunes().Select(letter => letter.Value).Append('?').Distinct().ToArray();
        var font = Raylib.LoadFontEx(Path.Combine(AppContext.BaseDirectory, "Fonts", "Roboto-Medium.ttf"), FontSize, letters, letters.Length);
        var text = Wrap(message, font);
        while (!Raylib.WindowShouldClose() && Raylib.GetTime() < longest.TotalSeconds)
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(new Raylib_cs.Color(38, 48, 72, 255));
            Raylib.DrawTextEx(font, text, new Vector2(Margin), FontSize, 0, Raylib_cs.Color.White);
            Raylib.EndDrawing();
        }
        Raylib.UnloadFont(font);
        Raylib.CloseWindow();
    }

    /// <summary>Breaks lines at spaces, and inside a word, such as a path, that is longer than a line.</summary>
    private static string Wrap(string text, Raylib_cs.Font font)
    {
        var fits = text.Length;
        while (Raylib.MeasureTextEx(font, text[..fits], FontSize, 0).X > Width - 2 * Margin) fits--;
        if (fits == text.Length) return text;
        var end = text.LastIndexOf(' ', fits) is > 0 and var space ? space : fits;
        return $"{text[..end]}\n{Wrap(text[end..].TrimStart(), font)}";
    }
}
