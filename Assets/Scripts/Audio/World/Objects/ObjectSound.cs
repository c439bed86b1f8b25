using Engine;

namespace Tarnwick.Audio;

/// <summary>A sound that plays while the player is near, and that authored events can also start, or end for good.</summary>
public sealed class ObjectSound : WorldObjectSound
{
    private bool _suspended;

    /// <summary>Takes the next world player even if it is busy.</summary>
    [Authored] private bool forceNext;

    [Callable]
    public void PlayPersistent()
    {
        if (EventRecord is not null) Voice.Play(EventRecord, forceNext);
    }

    /// <summary>The player's coming and going is ignored from now on, until the object is enabled again.</summary>
    [Callable]
    public void EndPlayback()
    {
        Stop();
        _suspended = true;
    }

    protected override void Enabling()
    {
        base.Enabling();
        _suspended = false;
    }

    protected override void OnEnter()
    {
        if (!_suspended && !Voice.Playing) PlayPersistent();
    }

    protected override void OnExit()
    {
        if (!_suspended) Stop();
    }
}
