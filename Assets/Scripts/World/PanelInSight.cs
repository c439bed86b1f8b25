using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Worlds;

/// <summary>Moves a panel in the world off the player who reads it, and its buttons or its words into the window.</summary>
[Order(300)] // It runs after the camera has moved.
public sealed class PanelInSight : CanvasComponent
{
    private const float PlayerHeight = 2;
    private const float PlayerWidth = 0.45f;
    private const float Speed = 9;

    private PlayerSpawner _playerSpawner = null!;
    private CameraManager _cameraManager = null!;
    private Vector3 _rest;
    private Vector2 _offset;

    /// <summary>What it keeps to the window's edges and to the player, as a part of the window's height.</summary>
    [Authored] private float margin = 0.012f;

    /// <summary>
    /// Somebody says it. So it stays over him, also where that hides the player, over whose head it would seem to be the player's own
    /// words. It stays inside the window without buttons too.
    /// </summary>
    [Authored] private bool spoken;

    public void Construct(PlayerSpawner playerSpawner, CameraManager cameraManager) => (_playerSpawner, _cameraManager) = (playerSpawner, cameraManager);

    protected override void Starting() => _rest = Transform.LocalPosition;

    protected override void LateUpdating()
    {
        var camera = _cameraManager.WorldCamera;
        Transform.LocalPosition = _rest;
        _offset = Vector2.Lerp(FindOffset(camera), _offset, MathF.Exp(-Speed * Time.RealDelta));
        if (_offset.LengthSquared() < 0.25f) return;
        var (place, right) = (camera.WorldToScreen(Transform.Position), camera.WorldToScreen(Transform.Position + camera.Transform.Right));
        var metre = MathF.Max(right.X - place.X, 1);
        Transform.Position += (camera.Transform.Right * _offset.X + camera.Transform.Up * _offset.Y) / metre;
    }

    /// <summary>In pixels. A panel that can't be seen anyway stays where it is.</summary>
    private Vector2 FindOffset(Camera camera)
    {
        var edge = margin * Window.Height;
        var (window, content, pressable) = (new Rect(Vector2.Zero, Window.Size), default(Rect), false);
        Measure(RectTransform, ref content, ref pressable);
        if (!content.Overlaps(window)) return Vector2.Zero;
        var room = Vector2.Max(window.Size - content.Size - new Vector2(2 * edge), Vector2.Zero);
        var corner = pressable || spoken ? Vector2.Clamp(content.Min, new Vector2(edge), new Vector2(edge) + room) : content.Min;
        if (!spoken && _playerSpawner is { Spawned: true, Player.Pawn: { } pawn })
        {
            var (feet, head) = (camera.WorldToScreen(pawn.Transform.Position), camera.WorldToScreen(pawn.Transform.Position + PlayerHeight * Vector3.UnitY));
            var width = (head.Y - feet.Y) * PlayerWidth;
            var player = new Rect(feet.X - width / 2, feet.Y, width, head.Y - feet.Y + edge);
            if (player.Overlaps(new Rect(corner, content.Size))) corner.Y = MathF.Min(player.Max.Y, edge + room.Y);
        }
        return corner - content.Min;
    }

    private static void Measure(RectTransform node, ref Rect content, ref bool pressable)
    {
        if (node.Get<Graphic>() is { Enabled: true, Color.A: > 0 }) content = content.Union(node.GetScreenRect());
        pressable |= node.Get<Button>() is not null;
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectTransform { Object.ActiveSelf: true } child) Measure(child, ref content, ref pressable);
    }
}
