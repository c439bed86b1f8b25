using Engine;

namespace Tarnwick.Audio;

/// <summary>Plays the looping background of a place.</summary>
public sealed class AmbienceController : CrossfadingController
{
    private AudioEventContainer _ambience = null!;

    [Authored(Required = true)] private AudioEventContainerRecord ambiences = null!;

    public void Preload(string ambienceKey) => _ambience.Preload(ambienceKey);

    /// <summary>Fades to the ambience from that time of the audio clock on. A key without a sound changes nothing.</summary>
    public void Crossfade(string ambienceKey, double time)
    {
        if (_ambience.EventRecords(ambienceKey) is [.., var record]) Crossfade(record, new DspSchedule(time, AudioUtility.FadeDuration));
    }

    public void OnStateChange(AudioStateService.State state) => Pause(state != AudioStateService.State.OnFoot);

    // Ambiences are long and a level needs few of them, so its zones preload their own.
    protected override void OnInitialize() => _ambience = new AudioEventContainer(ambiences, preload: false);
}
