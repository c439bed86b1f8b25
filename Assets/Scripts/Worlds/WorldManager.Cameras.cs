/*
 * Animates the cameras for the switch between level and map, one transition for each side of the
 * cover. ShowMapAsync remembers the level's camera, then plays the level's exit and the map's
 * entry. ShowLevelAsync plays the map's exit and the level's entry, which ends by restoring the
 * remembered camera. All moves run through EaseAsync and stop when the token is cancelled.
 */
using System;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Worlds;

// The camera moves that play while the cover closes and opens.
public sealed partial class WorldManager
{
    private VirtualCamera? _levelCamera;
    /// <summary>
    /// Null also when the level's camera is a FreeLookCamera, in which case its field of view is
    /// not restored.
    /// </summary>
    private float? _levelFov;

    [Authored] private float transitionDuration = 0.4f;

    /// <summary>Along the view, in metres: the level's camera pulls back.</summary>
    [Authored] private float cameraExitLevelOffset = -40;

    /// <summary>Along the view, in metres: the map's camera starts this far ahead of its place.</summary>
    [Authored] private float cameraEnterWorldOffset = 200;

    [Authored] private float cameraResetDuration = 0.2f;

    private Vector3 LevelLeft => new(0, 0, cameraExitLevelOffset);

    private Vector3 WorldLeft => new(0, 0, cameraEnterWorldOffset);

    private float MapFov => World.TouchCameraSettingsRecord.StartFov;

    private void RememberLevelCamera()
    {
        _levelCamera = _cameraManager.VirtualCamera;
        // The camera that follows the player takes its field of view from its profiles.
        _levelFov = _levelCamera is FreeLookCamera ? null : _levelCamera.FieldOfView;
    }

    private void ResetLevelCamera()
    {
        // Does nothing once the camera is forgotten or destroyed, so both the normal and the
        // immediate close may call it.
        if (!_levelCamera.IsAlive()) return;
        if (_levelFov is { } fov) _levelCamera.FieldOfView = fov;
        _levelCamera.Get<CameraOffset>()?.Offset = Vector3.Zero;
        (_levelCamera, _levelFov) = (null, null);
    }

    /// <summary>
    /// Without a remembered camera, or without an offset component on it, there is nothing to move
    /// and the cover needn't wait.
    /// </summary>
    private Task ExitLevelTransition(CancellationToken token) =>
        _levelCamera?.Get<CameraOffset>() is { } offset ? DollyAsync(offset, offset.Offset, LevelLeft, token) : Task.CompletedTask;

    private Task EnterWorldTransition(CancellationToken token) =>
        Task.WhenAll(
            DollyAsync(World.VirtualCameraOffset, WorldLeft, Vector3.Zero, token),
            // The window may change its shape on the way.
            EaseAsync(transitionDuration, share => World.VirtualCamera.FieldOfView = float.Lerp(_levelFov ?? MapFov, MapFov, share), token));

    private Task ExitWorldTransition(CancellationToken token) => DollyAsync(World.VirtualCameraOffset, World.VirtualCameraOffset.Offset, WorldLeft, token);

    private async Task EnterLevelTransition(CancellationToken token)
    {
        // The field of view starts from what the camera has now, which ShowLevelAsync has set to
        // the map's. With no remembered value it eases from fov to fov and so stays put.
        var camera = _cameraManager.VirtualCamera;
        var fov = camera.FieldOfView;
        if (camera.Get<CameraOffset>() is { } offset)
            await Task.WhenAll(DollyAsync(offset, LevelLeft, Vector3.Zero, token), ZoomAsync(camera, fov, _levelFov ?? fov, token));
        // A cancelled sequence must not reset a camera that a newer one may be using.
        token.ThrowIfCancellationRequested();
        ResetLevelCamera();
    }

    private Task MoveCameraAsync(Vector3 targetPosition, float duration, CancellationToken token)
    {
        var camera = World.VirtualCamera.Transform;
        var start = camera.Position;
        // A camera that is already in place costs no frames.
        return start == targetPosition ? Task.CompletedTask : EaseAsync(duration, share => camera.Position = Vector3.Lerp(start, targetPosition, share), token);
    }

    private Task DollyAsync(CameraOffset offset, Vector3 from, Vector3 to, CancellationToken token) =>
        EaseAsync(transitionDuration, share => offset.Offset = Vector3.Lerp(from, to, share), token);

    private Task ZoomAsync(VirtualCamera camera, float from, float to, CancellationToken token) =>
        EaseAsync(transitionDuration, share => camera.FieldOfView = float.Lerp(from, to, share), token);

    private static async Task EaseAsync(float duration, Action<float> step, CancellationToken token)
    {
        // The token is checked before each step, so a cancelled move doesn't touch its camera
        // again. Real time drives it: 0.4 seconds at 0.1 per frame gives t of about 0.25, 0.5,
        // 0.75 and 1. The last frame may take t past 1, and the clamp keeps the share between 0
        // and 1.
        for (var t = 0f; t < 1;)
        {
            token.ThrowIfCancellationRequested();
            t += Time.RealDelta / duration;
            step(Math.Clamp(Curves.EaseOut.Evaluate(t), 0, 1));
            await Tasks.NextFrame(token);
        }
    }
}
