using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.Worlds;

/// <summary>Makes a constraint look at the game's camera, which a level's file can't refer to.</summary>
public sealed class LookAtConstraintInjector : Component
{
    private CameraManager _cameraManager = null!;
    private int _cameraConstraintSourceIndex = -1;

    [Authored(Required = true)] private LookAtConstraint lookAtConstraint = null!;

    public void Construct(CameraManager cameraManager) => _cameraManager = cameraManager;

    protected override void Starting()
    {
        _cameraConstraintSourceIndex = lookAtConstraint.AddSource(_cameraManager.CameraTransform);
        lookAtConstraint.Active = true;
    }

    protected override void Destroying()
    {
        if (_cameraConstraintSourceIndex < 0) return;
        lookAtConstraint.RemoveSource(_cameraConstraintSourceIndex);
        lookAtConstraint.Active = lookAtConstraint.SourceCount > 0;
    }
}

/// <summary>Binds the camera tracks of a timeline to the game's camera, which a level's file can't refer to.</summary>
public sealed class PlayableDirectorInjector : Component
{
    private CameraManager _cameraManager = null!;

    [Authored(Required = true)] private TimelinePlayer playableDirector = null!;

    public void Construct(CameraManager cameraManager) => _cameraManager = cameraManager;

    protected override void Starting()
    {
        foreach (var track in playableDirector.GetTracks<VirtualCameraTrack>()) playableDirector.SetBinding(track, _cameraManager.Brain);
    }
}
