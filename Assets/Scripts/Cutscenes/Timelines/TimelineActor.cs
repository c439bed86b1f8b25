using Engine;
using Tarnwick.Audio;

namespace Tarnwick.Cutscenes.Timelines;

/// <summary>The object that a <see cref="SoundTrack"/> is bound to.</summary>
public abstract class TimelineActor : Component
{
    public virtual void ExecuteOnStart() { }

    public virtual void ExecuteOnEnd() { }

    /// <summary>Called with true in each frame of a clip, and once with false at its end.</summary>
    public virtual void UpdatePosition(bool detectionEnabled) { }
}

/// <summary>Keeps a sound at a moving object.</summary>
public sealed class TimelineAudioPlayer : TimelineActor
{
    [Authored(Required = true)] private AudioPlayer audioPlayer = null!;
    [Authored(Required = true)] private Transform target = null!;

    public override void UpdatePosition(bool detectionEnabled) => audioPlayer.TrackPosition(target.Position);
}

/// <summary>Lets the player hear a moving object while the clip runs, and raises events of the scene at both ends of the clip.</summary>
public sealed class TimelineAudioTracker : TimelineActor
{
    [Authored] private WorldObjectSound? targetTransform;
    [Authored] private AuthoredEvent onStart = new();
    [Authored] private AuthoredEvent onEnd = new();

    public override void ExecuteOnStart()
    {
        if (Object.ActiveInHierarchy) onStart.Invoke();
    }

    public override void ExecuteOnEnd()
    {
        if (Object.ActiveInHierarchy) onEnd.Invoke();
    }

    public override void UpdatePosition(bool detectionEnabled)
    {
        if (!targetTransform.IsAlive()) return;
        targetTransform.Detection.Enabled = detectionEnabled;
        if (detectionEnabled) targetTransform.Track();
    }
}

/// <summary>Starts a piece of music when its clip ends.</summary>
public sealed class TimelineMusic : TimelineActor
{
    private AudioManager _audioManager = null!;

    [Authored(Required = true)] private AudioEventSequenceRecord sequenceRecord = null!;

    public void Construct(AudioManager audioManager) => _audioManager = audioManager;

    public override void ExecuteOnEnd() => _audioManager.Music.RunSequence(sequenceRecord);
}
