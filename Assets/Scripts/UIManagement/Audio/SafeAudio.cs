using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Businesses.UI;
using Tarnwick.Drone.UI.BusinessButtons;

namespace Tarnwick.UIManagement.Audio;

/// <summary>The sounds of emptying a business's safe, and of finding it empty.</summary>
public abstract class SafeAudio : UIAudio
{
    protected void OnCollect() => Playback?.Interaction(Sounds.InteractionsFeedback.OnClaimCash);

    protected void OnCollectEmpty() => Playback?.Input(Sounds.InputFeedback.Unavailable);
}

/// <summary>Listens to the safe's panel in the street.</summary>
public sealed class BusinessSafeAudio : SafeAudio
{
    [Authored(Required = true)] private BusinessSafeUI safeUI = null!;

    protected override void Enabling()
    {
        safeUI.OnCollect += OnCollect;
        safeUI.OnCollectEmpty += OnCollectEmpty;
    }

    protected override void Disabling()
    {
        safeUI.OnCollect -= OnCollect;
        safeUI.OnCollectEmpty -= OnCollectEmpty;
    }
}

/// <summary>Listens to the safe's button in the drone's view.</summary>
public sealed class DroneBusinesSafeAudio : SafeAudio
{
    [Authored(Required = true)] private DroneBusinessClaimButton button = null!;

    protected override void Enabling()
    {
        button.OnCollect += OnCollect;
        button.OnCollectEmpty += OnCollectEmpty;
    }

    protected override void Disabling()
    {
        button.OnCollect -= OnCollect;
        button.OnCollectEmpty -= OnCollectEmpty;
    }
}
