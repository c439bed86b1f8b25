using System;

namespace Engine;

/// <summary>
/// Which buttons are held, and which went down or up in this frame. A tap shorter than a frame shows as both.
/// </summary>
internal sealed class ButtonBoard(int count)
{
    private readonly bool[] _down = new bool[count];
    private readonly bool[] _held = new bool[count];
    private bool[] _pressed = new bool[count];
    private bool[] _released = new bool[count];
    private bool[] _nextPressed = new bool[count];
    private bool[] _nextReleased = new bool[count];

    public bool AnyPressed { get; private set; }

    public bool Held(int button) => _held[button];

    public bool Pressed(int button) => _pressed[button];

    public bool Released(int button) => _released[button];

    /// <summary>Counts from the next frame on.</summary>
    public void Set(int button, bool down)
    {
        if (_down[button] == down) return;
        _down[button] = down;
        (down ? _nextPressed : _nextReleased)[button] = true;
    }

    public void Advance()
    {
        (_pressed, _nextPressed) = (_nextPressed, _pressed);
        (_released, _nextReleased) = (_nextReleased, _released);
        Array.Clear(_nextPressed);
        Array.Clear(_nextReleased);
        _down.CopyTo(_held, 0);
        AnyPressed = _pressed.AsSpan().Contains(true);
    }

    public void Clear()
    {
        Array.Clear(_down);
        Array.Clear(_nextPressed);
        Array.Clear(_nextReleased);
        Advance();
    }
}
