using System.Linq;
using Engine;
using Tarnwick.Cutscenes;

namespace Tarnwick.Audio;

/// <summary>Starts the town's music when its level starts, and lets cutscenes and timelines take over the music.</summary>
public sealed class AudioEventTrigger : Component
{
    private AudioStateService _audioState = null!;
    private AudioManager _audioManager = null!;
    private CutsceneService _cutsceneService = null!;
    private AudioPlayer? _cutsceneAudio;

    /// <summary>While one of these is not completed, the music waits for somebody to call <see cref="Music"/>.</summary>
    [Authored] private Cutscene[] priority = [];

    public void Construct(AudioStateService audioState, AudioManager audioManager, CutsceneService cutsceneService) =>
        (_audioState, _audioManager, _cutsceneService) = (audioState, audioManager, cutsceneService);

    public bool PrioritiesDone() => priority.All(cutscene => _cutsceneService.GetCutscene(cutscene.Id) is { Completed: true });

    [Callable]
    public void Music() => _audioManager.Music.DelayedIntro();

    /// <summary>Plays on the trigger's own player. A record for a suspended game needs a group outside the world's, which is silent then.</summary>
    [Callable]
    public void Play(SoundEventRecord record) => (_cutsceneAudio ??= new AudioPlayer(Object.Add<AudioSource>())).Set(record).Play();

    [Callable]
    public void SuspendGameMusic(bool suspend)
    {
        if (suspend) _audioState.SetContext(AudioStateService.Context.Cutscene);
        // A sequence may have brought the music back already, and reverting then would silence it again.
        else if (_audioState.CurrentContext == AudioStateService.Context.Cutscene) _audioState.RevertToPrevious();
    }

    [Callable]
    public void RunSequence(AudioEventSequenceRecord sequence) => _audioManager.Music.RunSequence(sequence);

    protected override void Starting()
    {
        if (PrioritiesDone()) Music();
    }
}
