/*
 * Checks in which order PlayerInput reports actions and with what values. The constructor gives a
 * player a loaded action set and notes each report as name, phase and value. The tests then feed
 * keys, buttons and touches into Input, and Expect steps one frame so that they are handled,
 * compares the notes and clears them.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Tests;

public class InputActionTests : EngineTest
{
    private readonly List<string> _calls = [];
    private readonly PlayerInput _player;

    public InputActionTests()
    {
        Content.Open();
        var item = new SceneObject("player");
        // Switched off while it is put together, so that the component first becomes active with
        // its Actions in place.
        item.SetActive(false);
        _player = item.Add<PlayerInput>();
        _player.Actions = Content.Get<InputActionSet>("Input/InputActions");
        item.SetActive(true);
        _player.OnTriggered += context => _calls.Add($"{context.Action.Name} {context.Phase} {context.Value.X:0.#} {context.Value.Y:0.#}");
    }

    [Fact]
    public void APressFindsThePointerAndATapIsNeverLost()
    {
        Input.Press(Key.D);
        Input.MoveMouse(new Vector2(30, 40));
        Input.Press(MouseButton.Left);
        Input.Release(MouseButton.Left);
        // Press and release fall into one frame, yet the click goes through all three phases.
        // Point comes first, so a click handler already knows the new pointer position.
        Expect("Point Performed 30 40, Click Started 1 0, Click Performed 1 0, Click Canceled 0 0, Move Started 1 0, Move Performed 1 0");
        Input.Press(Key.UpArrow);
        // Two keys at right angles still give a vector of length 1: 1 / √2 = 0.707, printed as
        // 0.7.
        Expect("Move Performed 0.7 0.7");
        Input.Release(Key.D);
        Input.Release(Key.UpArrow);
        Expect("Move Canceled 0 0");
    }

    [Fact]
    public void WhatIsStillHeldTriggersAgainAfterAReset()
    {
        Input.Press(Key.W);
        Input.Press(MouseButton.Left);
        Frames(1);
        _calls.Clear();
        _player.ResetAll();
        // ResetAll cancels at once, without a frame; the next frame finds the inputs still held
        // and starts them anew.
        Assert.Equal("Click Canceled 0 0, Move Canceled 0 0", string.Join(", ", _calls));
        _calls.Clear();
        Expect("Click Started 1 0, Click Performed 1 0, Move Started 0 1, Move Performed 0 1");

        _player.SwitchMap("World");
        Expect("Click Canceled 0 0, Move Canceled 0 0, Click Started 1 0, Click Performed 1 0, Move Started 0 1, Move Performed 0 1");
        Expect("");
        Input.PressTouch(1, new Vector2(5, 6));
        Input.Release(Key.W);
        Expect("SecondaryTouchPosition Started 5 6, SecondaryTouchPosition Performed 5 6, "
            + "SecondaryTouch Started 1 0, SecondaryTouch Performed 1 0, Move Canceled 0 0");
        Assert.Equal(2, Input.Touches.Count);
        Input.ReleaseTouch(1);
        Expect("SecondaryTouch Performed 0 0, SecondaryTouch Canceled 0 0");
    }

    [Fact]
    public void TheNextPressIsToldOnceAndFirst()
    {
        Input.OnNextPress += () => _calls.Add("any");
        Frames(1);
        Input.Press(MouseButton.Left);
        Expect("any, Click Started 1 0, Click Performed 1 0");
        Input.Press(Key.Space);
        // The handler was dropped after the first press, so a second one adds nothing.
        Expect("");
    }

    private void Expect(string calls)
    {
        Frames(1);
        Assert.Equal(calls, string.Join(", ", _calls));
        _calls.Clear();
    }
}
