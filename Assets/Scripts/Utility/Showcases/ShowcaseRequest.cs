using Engine;
using Tarnwick.CameraService;
using Tarnwick.Worlds;

namespace Tarnwick.Utility.Showcases;

/// <summary>What the <see cref="Showcase"/> points the camera at. The default value means that nothing is shown.</summary>
public readonly record struct ShowcaseRequest
{
    /// <summary>The name of the caller. A request with the same key and target only restarts the countdown.</summary>
    public string? Key { get; init; }

    public Transform? Transform { get; init; }

    /// <summary>These flash when the camera arrives.</summary>
    public MeshRenderer[]? MeshRenderers { get; init; }

    /// <summary>These hide what stands in front of the target, such as a roof.</summary>
    public ObjectToggler[]? ObjectTogglers { get; init; }

    /// <summary>When true, the player cannot move until the camera has arrived.</summary>
    public bool Forced { get; init; }

    /// <summary>The seconds that the camera stays on the target. Zero means no limit.</summary>
    public float Duration { get; init; }

    public CameraShowcaseProfile? CameraShowcaseProfile { get; init; }
}
