using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>A finger on the screen. The held left mouse button is touch 0.</summary>
public readonly record struct Touch(int Id, Vector2 Position);

/// <summary>
/// Keyboard, mouse and touches as they stand in this frame. Positions are pixels from the lower left corner.
/// Code can feed it too, as tests and play-throughs do; what is fed counts from the next frame on.
/// </summary>
public static class Input
{
    /// <summary>A smaller deflection of a stick counts as 0.</summary>
    public const float DeadZoneMin = 0.1f;

    /// <summary>A larger deflection of a stick counts as this.</summary>
    public const float DeadZoneMax = 1;

    public const int MaxTouches = 5;

    private const int MouseButtons = 512;
    private const int TouchButtons = MouseButtons + 8;

    private static readonly ButtonBoard Board = new(TouchButtons + MaxTouches);
    private static readonly Vector2[] Positions = new Vector2[MaxTouches];
    private static readonly Vector2[] NextPositions = new Vector2[MaxTouches];
    private static readonly bool[] Moved = new bool[MaxTouches];
    private static readonly List<Touch> Down = new(MaxTouches);
    private static readonly Roster<InputActionMap> Maps = new();
    private static Vector2 _nextScroll;

    /// <summary>
    /// Raised at the next press of any key, mouse button or finger, before anything else learns of it.
    /// Each subscriber hears of one press only.
    /// </summary>
    public static event Action? OnNextPress;

    /// <summary>True in the frame of a press that somebody had been waiting for, see <see cref="OnNextPress"/>.</summary>
    public static bool PressWasAwaited { get; private set; }

    public static Vector2 MousePosition => Positions[0];

    public static Vector2 MouseDelta { get; private set; }

    /// <summary>Notches of the wheel in this frame; y is positive when it turns away from the player.</summary>
    public static Vector2 Scroll { get; private set; }

    public static IReadOnlyList<Touch> Touches => Down;

    public static bool IsHeld(Key key) => Board.Held((int)key);

    public static bool WasPressed(Key key) => Board.Pressed((int)key);

    public static bool WasReleased(Key key) => Board.Released((int)key);

    public static bool IsHeld(MouseButton button) => Board.Held(MouseButtons + (int)button);

    public static bool WasPressed(MouseButton button) => Board.Pressed(MouseButtons + (int)button);

    public static bool WasReleased(MouseButton button) => Board.Released(MouseButtons + (int)button);

    public static void Press(Key key) => Board.Set((int)key, true);

    public static void Release(Key key) => Board.Set((int)key, false);

    public static void Press(MouseButton button) => Board.Set(MouseButtons + (int)button, true);

    public static void Release(MouseButton button) => Board.Set(MouseButtons + (int)button, false);

    public static void MoveMouse(Vector2 position) => NextPositions[0] = position;

    public static void TurnWheel(Vector2 notches) => _nextScroll += notches;

    /// <summary>Puts a finger down, or moves it. Touch 0 is the mouse.</summary>
    public static void PressTouch(int touch, Vector2 position)
    {
        NextPositions[touch] = position;
        Board.Set(TouchButton(touch), true);
    }

    public static void ReleaseTouch(int touch) => Board.Set(TouchButton(touch), false);

    internal static void Begin()
    {
        OnNextPress = null;
        Maps.Clear();
        Board.Clear();
        Array.Clear(NextPositions);
        _nextScroll = default;
        Advance();
        FrameLoop.Add(FramePhase.Input, Run);
    }

    internal static void Add(InputActionMap map) => Maps.Add(map);

    internal static void Remove(InputActionMap map) => Maps.Remove(map);

    internal static int TouchButton(int touch) => touch == 0 ? MouseButtons : TouchButtons + touch;

    internal static int MouseButtonId(MouseButton button) => MouseButtons + (int)button;

    internal static ButtonBoard Buttons => Board;

    internal static Vector2 TouchPosition(int touch) => Positions[touch];

    internal static bool TouchMoved(int touch) => Moved[touch];

    private static void Run()
    {
        WindowInput.Read();
        Advance();
        PressWasAwaited = Board.AnyPressed && OnNextPress is not null;
        if (PressWasAwaited)
        {
            var press = OnNextPress!;
            OnNextPress = null;
            Guard.Raise(press);
        }
        Maps.Run(static map => map.Advance());
    }

    private static void Advance()
    {
        Board.Advance();
        MouseDelta = NextPositions[0] - Positions[0];
        Scroll = _nextScroll;
        _nextScroll = default;
        Down.Clear();
        for (var touch = 0; touch < MaxTouches; touch++)
        {
            Moved[touch] = Positions[touch] != NextPositions[touch];
            Positions[touch] = NextPositions[touch];
            if (Board.Held(TouchButton(touch))) Down.Add(new Touch(touch, Positions[touch]));
        }
    }
}
