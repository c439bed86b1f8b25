using Engine;
using Tarnwick.Audio;

namespace Tarnwick.UIManagement.Audio;

/// <summary>Views play nothing themselves: one of these stands beside them and turns their events into sound.</summary>
public abstract class UIAudio : Component
{
    /// <summary>None for a view that is shown outside the game.</summary>
    protected UISoundController? Playback { get; private set; }

    public void Construct(UISoundController? playback = null) => Playback = playback;
}
