using System;
using Engine;
using Tarnwick.Features;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Drone;

// TODO: The drone can't be opened yet; only its lock is known.
public sealed class DroneManager(FeatureService featureService) : IInitialize
{
    public event Action? OnUnlocked;
    public event Action? OnActivated { add { } remove { } }
    public event Action? OnDeactivated { add { } remove { } }
    public event Action? OnTransitionStarted { add { } remove { } }
    public event Action? OnTransitionEnded { add { } remove { } }
    public event Action? OnStartSequence;
    public event Action? OnEndSequence;

    // TODO: The drone has no height yet, so this is never raised and the range is empty.
    public event Action<float>? OnHeightChange { add { } remove { } }

    public float MaxHeight => 0;

    public bool Active { get; private set; }

    // TODO: This must be true while the camera flies up or down.
    public bool Toggling => false;

    public bool Unlocked => featureService.Unlocked(FeatureConstants.DRONE);

    public void Initialize() => featureService.OnUnlocked += feature =>
    {
        if (feature == FeatureConstants.DRONE) OnUnlocked.TryInvoke();
    };

    public void Open() { }

    internal void SetActive(bool active) => ((Active = active) ? OnStartSequence : OnEndSequence).TryInvoke();
}
