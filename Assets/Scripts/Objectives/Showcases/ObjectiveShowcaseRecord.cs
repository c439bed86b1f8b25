using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;

namespace Tarnwick.Objectives;

public sealed class ObjectiveShowcaseRecord : Asset, IIdentifiable
{
    public string Id => Name;

    /// <summary>The seconds that the camera stays on the marker.</summary>
    [Authored] public float Duration { get; private set; } = 2;

    [Authored] public float LevelLoadedDelay { get; private set; } = 1;
    [Authored] public CameraShowcaseProfile? CameraProfile { get; private set; }
}
