using System;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Hands on what happens at the window. Only changes are handed on, so a key that code holds down stays down.
/// </summary>
internal static class WindowInput
{
    private const uint FingerDown = 15;

    private static readonly Key[] Keys = Enum.GetValues<Key>();
    private static readonly MouseButton[] Buttons = Enum.GetValues<MouseButton>();
    private static Vector2 _mouse;

    public static void Read()
    {
        if (!Window.IsOpen) return;
        // The queue also knows keys that came up again before anybody looked.
        for (var tapped = Raylib.GetKeyPressed(); tapped != 0; tapped = Raylib.GetKeyPressed())
        {
            if (!Enum.IsDefined((Key)tapped) || Raylib.IsKeyDown((KeyboardKey)tapped)) continue;
            Input.Press((Key)tapped);
            Input.Release((Key)tapped);
        }
        foreach (var key in Keys)
        {
            if (Raylib.IsKeyPressed((KeyboardKey)key)) Input.Press(key);
            else if (Raylib.IsKeyReleased((KeyboardKey)key)) Input.Release(key);
        }
        ReadMouse();
    }

    /// <summary>
    /// Call it before the library takes the window's events. It keeps only the last state of a mouse button, so a tap on a
    /// touchpad would be lost between two frames. But each button is also a finger to it: one that is marked as down here
    /// shows as released after any click, however short.
    /// </summary>
    public static unsafe void WatchForTaps()
    {
        foreach (var button in Buttons)
        {
            var finger = new AutomationEvent { Type = FingerDown };
            finger.Params[0] = (int)button;
            Raylib.PlayAutomationEvent(finger);
        }
    }

    private static void ReadMouse()
    {
        var mouse = Raylib.GetMousePosition();
        // In a slow frame, the mouse may have moved on since the press. That counts from the next frame on.
        if (Raylib.IsMouseButtonPressed(Raylib_cs.MouseButton.Left) && !Raylib.IsMouseButtonReleased(Raylib_cs.MouseButton.Left))
            mouse -= Raylib.GetGestureDragVector() * new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (mouse != _mouse)
        {
            _mouse = mouse;
            var pixels = (float)Window.Width / Math.Max(Raylib.GetScreenWidth(), 1);
            Input.MoveMouse(new Vector2(mouse.X * pixels, Window.Height - mouse.Y * pixels));
        }
        foreach (var button in Buttons)
        {
            var released = Raylib.IsMouseButtonReleased((Raylib_cs.MouseButton)button);
            if (released || Raylib.IsMouseButtonPressed((Raylib_cs.MouseButton)button)) Input.Press(button);
            if (released) Input.Release(button);
        }
        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero) Input.TurnWheel(wheel);
    }
}
