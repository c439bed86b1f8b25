using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.Tutorial;

/// <summary>A pointer that stands in the world on a canvas of its own.</summary>
public sealed class TutorialWorldStepUI : TutorialGuide
{
    private CameraManager _cameraManager = null!;

    [Authored(Required = true)] private Canvas canvas = null!;

    protected override string Kind => "WorldStepUI";

    public void Construct(CameraManager cameraManager) => _cameraManager = cameraManager;

    protected override void Starting() => canvas.WorldCamera = _cameraManager.WorldUICamera;
}
