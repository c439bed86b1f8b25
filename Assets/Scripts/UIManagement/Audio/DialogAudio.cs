using Engine;
using Tarnwick.Audio;

namespace Tarnwick.UIManagement.Audio;

/// <summary>For windows that belong to no screen: they are heard when their object is switched on and off.</summary>
public sealed class DialogAudio : UIAudio
{
    protected override void Enabling() => Playback?.Dialog(UISoundController.Opening);

    protected override void Disabling()
    {
        // Not when it only goes with something above it.
        if (!Object.ActiveSelf && Playback.IsAlive()) Playback.Dialog(UISoundController.Closing);
    }
}
