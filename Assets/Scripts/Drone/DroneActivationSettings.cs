using Engine;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Drone;

/// <summary>The timing and the assets of the drone's launch and recall. All delays are seconds after the button was pressed.</summary>
public sealed class DroneActivationSettings : Asset
{
    [Authored] public float CameraActivationDelay { get; private set; }
    [Authored] public float CameraDeactivationDelay { get; private set; }
    [Authored] public float DroneUiActivationDelay { get; private set; }
    [Authored] public float DroneUiDeactivationDelay { get; private set; }
    [Authored] public float GameplayUiActivationDelay { get; private set; }
    [Authored] public float GameplayUiDeactivationDelay { get; private set; }
    [Authored(Required = true)] public PawnExpressionClip DroneLaunchExpression { get; private set; } = null!;
    [Authored(Required = true)] public PawnExpressionClip DroneCatchExpression { get; private set; } = null!;

    /// <summary>A template with a <see cref="LaunchableDrone"/> on its root.</summary>
    [Authored(Required = true)] public AssetReference LaunchableObjectReference { get; private set; }
}
