/*
 * Moves an invisible target point to a thing while the source camera is live, then restores the
 * camera that was live before. Activate and Deactivate set the target first and the profile
 * second, and raise their events last. The two properties can also be set alone, without the
 * started and ended events. CameraManager does the blending between cameras, and its profile
 * manager ranks the framing.
 */
using System;
using Engine;
using Tarnwick.Players;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.CameraService;

/// <summary>Glides the view from the player to a thing, and gives it back afterwards.</summary>
public sealed class ShowcaseCamera : Component
{
    private CameraManager _cameraManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private VirtualCamera? _previousCamera;
    private Transform? _showcaseTarget;
    private CameraShowcaseProfile? _showcaseProfile;
    private Tween? _panning;

    /// <summary>What the source camera follows and looks at.</summary>
    [Authored(Required = true)] private Transform cameraTarget = null!;

    [Authored(Required = true)] private VirtualCamera sourceCamera = null!;
    [Authored] private float panningDuration = 1;
    [Authored] private Ease panningEase = Ease.InOutSine;

    public event Action? OnStartedPanning;

    public event Action? OnTargetReached;

    public event Action? OnEndedPanning;

    /// <summary>Another target takes over from where the view is; none gives the view back.</summary>
    public Transform? ShowcaseTarget
    {
        set
        {
            // Two pans must not move the same point at once.
            _panning?.Kill();
            if (value is null) GiveBack();
            else PanTo(value);
            // Stored last, because PanTo reads the old value to tell a first target from a change
            // of target.
            _showcaseTarget = value;
        }
    }

    public CameraShowcaseProfile? ShowcaseProfile
    {
        set
        {
            // The old wish is withdrawn first, so at most one profile from this component is
            // listed.
            if (_showcaseProfile is not null) _cameraManager.Profiles.RemoveShowcase(_showcaseProfile);
            _showcaseProfile = value;
            if (value is not null) _cameraManager.Profiles.AddShowcase(value);
        }
    }

    public void Construct(CameraManager cameraManager, PlayerSpawner playerSpawner)
    {
        _cameraManager = cameraManager;
        _playerSpawner = playerSpawner;
    }

    public void Activate(Transform target, CameraShowcaseProfile? profile)
    {
        ShowcaseTarget = target;
        ShowcaseProfile = profile;
        OnStartedPanning.TryInvoke();
    }

    public void Deactivate()
    {
        // The view goes back before the profile is withdrawn. CameraManager reframes only a live
        // showcase camera, so the fading view keeps its frame.
        ShowcaseTarget = null;
        ShowcaseProfile = null;
        OnEndedPanning.TryInvoke();
    }

    private void PanTo(Transform target)
    {
        // Only a first target starts from the player; a later one starts wherever the point is
        // now.
        if (_showcaseTarget is null && _playerSpawner.Spawned) cameraTarget.Position = _playerSpawner.Player.Pawn.Transform.Position;
        // While the source camera is already live it must not be remembered, or GiveBack would
        // return to it.
        if (_cameraManager.VirtualCamera != sourceCamera) _previousCamera = _cameraManager.VirtualCamera;
        _cameraManager.VirtualCamera = sourceCamera;
        _panning = cameraTarget.MoveTo(target.Position, panningDuration).Ease(panningEase).OnComplete(() => OnTargetReached.TryInvoke());
    }

    private void GiveBack()
    {
        // Nothing was taken over, or it was already given back, so a repeated call leaves the live
        // camera alone.
        if (_previousCamera is null) return;
        // The remembered camera may have been destroyed meanwhile; the one that follows the player
        // then takes its place.
        _cameraManager.VirtualCamera = _previousCamera.IsAlive() ? _previousCamera : _cameraManager.FreeLookCamera;
        _previousCamera = null;
    }
}
