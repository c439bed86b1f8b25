using Engine;

namespace Tarnwick.Audio;

/// <summary>One of the three parts of the <see cref="AudioManager"/>. It connects its controllers to the events of the game.</summary>
public abstract class PlaybackGroup : Component
{
    protected AudioStateService AudioState { get; private set; } = null!;

    public void Construct(AudioStateService audioState) => AudioState = audioState;
}
