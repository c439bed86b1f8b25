/*
 * Drives the player's pawn with simulated keys and mouse and checks what its legs do. The tests
 * cover the precedence between drag and keys, presses that begin on a button, and requests by name
 * that hold the player still. Input stays pressed until it is released, so the steps of a test
 * build on each other, and a few frames have to pass before a change shows.
 */
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tests.Pawns;

public sealed class ControlsTests : PawnTest
{
    /// <summary>
    /// A screen point away from the pause button, where drags start or lead to.
    /// </summary>
    private static readonly Vector2 Free = new(300, 500);

    /// <summary>
    /// Keys and drags move the pawn relative to the camera, so the expected directions are taken
    /// from it too.
    /// </summary>
    private static Vector3 Ahead => Get<CameraManager>().Forward.Flattened();
    private static Vector3 Right => Get<CameraManager>().Right.Flattened();

    [Fact]
    public void ADragOverridesTheKeysAndHandsBackToThem()
    {
        var stick = Vector2.Zero;
        Player.Controls.Movement.OnDrag += offset => stick = offset;
        Input.Press(Key.W);
        Frames(1);
        Near(Ahead, Legs.MoveDirection);

        Drag(Free, Free + new Vector2(300, 0));
        Input.Press(Key.A);
        Input.Release(Key.W);
        Frames(1);
        // A drag of 300 to the right arrives as exactly (1, 0), so the offset is not in pixels.
        Assert.Equal(Vector2.UnitX, stick);
        Near(Right, Legs.MoveDirection);

        Input.Release(MouseButton.Left);
        Frames(1);
        // A was pressed during the drag and is still held, so it takes over without a new press.
        Near(-Right, Legs.MoveDirection);
        Input.Release(Key.A);
        Frames(1);
        Assert.False(Legs.Moving);
    }

    [Fact]
    public void APressOnAButtonNeverMovesThePawn()
    {
        RunUntil(() => SceneObject.FindByName("Pause") is not null, "the pause button");
        Seconds(1);
        var rect = (RectTransform)SceneObject.FindByName("Pause")!.Transform;
        // Local points start at the pivot. With a pivot of (0, 0) and a size of (100, 40) the
        // middle is (50, 20); with a pivot in the centre it is (0, 0).
        var middle = rect.ToWorldPoint(new Vector3((new Vector2(0.5f) - rect.Pivot) * rect.Size, 0));
        var button = new Vector2(middle.X, middle.Y);
        // If the point missed the button, the rest would prove nothing.
        Assert.True(Get<UIManager>().PositionOverUI(button));
        Drag(button, Free);
        Assert.False(Legs.Moving);
        Input.Release(MouseButton.Left);
        Frames(1);

        // The first move is already far from the button.
        Input.MoveMouse(button);
        Input.Press(MouseButton.Left);
        Frames(1);
        foreach (var point in new[] { Free, Free * 2 })
        {
            Input.MoveMouse(point);
            Frames(1);
        }
        Assert.False(Legs.Moving);
    }

    [Fact]
    public void ThePlayerStandsUntilTheLastRequestIsGone()
    {
        var stops = 0;
        Player.Controls.Movement.OnDragStop += () => stops++;
        Drag(Free, Free * 2);
        Player.Deactivate("Map");
        Player.Deactivate("Drone");
        // Two requests end the drag once: the second finds it already stopped.
        Assert.Equal((false, 1), (Legs.Moving, stops));

        Input.Release(MouseButton.Left);
        Input.Press(Key.W);
        Player.Activate("Map");
        // "Stranger" never asked for a stop, so its release must not make up for "Drone", which
        // still holds the player.
        Player.Activate("Stranger");
        Frames(3);
        Assert.Equal((PlayerStateType.Static, false, false), (Player.State, Legs.Moving, Pawn.Combat.Enabled));

        Player.Activate("Drone");
        Frames(3);
        // W has been down since before the last release, so the pawn walks off without a new
        // press.
        Assert.True(Legs.Moving && Legs.Enabled && Pawn.Combat.Enabled);
    }
}
