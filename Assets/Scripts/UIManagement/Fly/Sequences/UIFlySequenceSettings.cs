using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>How a flyer travels to its target and disappears there.</summary>
public abstract class UIFlyTravelSettings : Asset
{
    /// <summary>The part of the way that is covered over time, for each axis. Null means a sine ease.</summary>
    [Authored] public Curve? TravelXCurve { get; private set; }

    [Authored] public Curve? TravelYCurve { get; private set; }
    [Authored] public float TravelDuration { get; private set; } = 0.6f;
    [Authored] public Ease ShrinkEase { get; private set; } = Ease.InBack;
    [Authored] public float ShrinkSize { get; private set; }
    [Authored] public float ShrinkDuration { get; private set; } = 0.2f;
}

/// <summary>How a flyer bursts out before it travels. Distances are in canvas units.</summary>
public abstract class UIFlyBurstSettings : UIFlyTravelSettings
{
    /// <summary>The flyers come down around this point, which is relative to the start.</summary>
    [Authored] public Vector2 EndPositionOffset { get; private set; }

    [Authored] public float RandomSpreadPosition { get; private set; } = 200;
    [Authored] public float MinJumpHeight { get; private set; } = 300;
    [Authored] public float MaxJumpHeight { get; private set; } = 400;
    [Authored] public int Jumps { get; private set; } = 1;
    [Authored] public float JumpDuration { get; private set; } = 0.7f;

    /// <summary>The largest tilt in degrees that a flyer gets during its jump.</summary>
    [Authored] public float Tumble { get; private set; } = 35;

    /// <summary>The flyers leave one after the other between this pause and the longest.</summary>
    [Authored] public float MinPauseInterval { get; private set; }

    [Authored] public float MaxPauseInterval { get; private set; } = 0.5f;
}

public sealed class UIFlyDropSequenceSettings : UIFlyBurstSettings;

public sealed class UIFlyWorldSpaceSequenceSettings : UIFlyBurstSettings;

public sealed class UIFlyParticleSequenceSettings : UIFlyTravelSettings;

public sealed class UIFlyBusinessParticleSequenceSettings : UIFlyTravelSettings;

public sealed class UIFlyFeatureIntroductionSequenceSettings : UIFlyTravelSettings
{
    [Authored] public Vector2 StartScale { get; private set; }
    [Authored] public Vector2 EndScale { get; private set; }
}

public sealed class UIFlyItemElementSequenceSettings : Asset
{
    [Authored] public Ease TravelEase { get; private set; } = Ease.OutSine;
    [Authored] public float TravelDuration { get; private set; } = 0.8f;
    [Authored] public float TravelCurveHeight { get; private set; } = 50;
}
