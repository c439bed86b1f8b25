/*
 * Checks the dead zone as a pure function, then the callbacks of an action map with simulated
 * keys. Two listeners record what they hear, and the test replaces one by the other while a key is
 * held.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.InputService;

namespace Tarnwick.Tests.InputService;

public sealed class InputTests : GameTest
{
    /// <summary>
    /// Below 0.1 nothing counts and above 1 the length is cut, so 3 gives 1. Between them the value
    /// isn't rescaled: 0.5 stays 0.5.
    /// </summary>
    [Theory]
    [InlineData(0.0999f, 0)]
    [InlineData(0.1f, 0.1f)]
    [InlineData(0.5f, 0.5f)]
    [InlineData(3, 1)]
    public void TheDeadZoneCutsBothEndsAndLeavesTheMiddle(float pushed, float counted) =>
        Assert.Equal(new Vector2(0, counted), InputManager.ApplyDeadzone(new Vector2(0, pushed)));

    [Fact]
    public void EachListenerOfAMapHearsOnceUntilItIsReplaced()
    {
        using var actions = new InputActions();
        var (first, second) = (new Listener(), new Listener());
        actions.Player.AddCallbacks(first);
        // Adding the same listener again must not double its events.
        actions.Player.AddCallbacks(first);
        actions.Player.Enable();
        Input.Press(Key.W);
        Frames(2);
        // W is still down, so its release goes to the new listener alone.
        actions.Player.SetCallbacks(second);
        Input.Release(Key.W);
        Frames(1);
        Assert.Equal(["Move Started", "Move Performed"], first);
        Assert.Equal(["Move Canceled"], second);

        // With the mouse as the only device, W adds nothing and the click is still heard.
        actions.devices = ["Mouse"];
        Input.Press(Key.W);
        Input.Press(MouseButton.Left);
        Frames(1);
        Assert.Equal(["Move Canceled", "Click Started", "Click Performed"], second);
    }

    private sealed class Listener : List<string>, InputActions.IPlayerActions
    {
        public void OnMove(InputContext context) => Add($"Move {context.Phase}");

        public void OnPoint(InputContext context) => Add($"Point {context.Phase}");

        public void OnClick(InputContext context) => Add($"Click {context.Phase}");
    }
}
