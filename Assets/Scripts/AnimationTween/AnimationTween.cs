using Engine;

namespace Tarnwick.AnimationTween;

/// <summary>Animates the object that it is on. Content can start and stop it by events.</summary>
public abstract class AnimationTween : Component
{
    private Tween? _animation;

    [Authored] private bool playOnStart;

    [Callable]
    public abstract void Play();

    /// <summary>Brings the object back to its rest pose.</summary>
    [Callable]
    public abstract void Stop();

    protected override void Enabling()
    {
        if (playOnStart) Play();
    }

    protected override void Disabling()
    {
        _animation?.Kill();
        Rest();
    }

    /// <summary>Sets the rest pose at once.</summary>
    protected abstract void Rest();

    protected void Replace(Tween? animation)
    {
        _animation?.Kill();
        _animation = animation?.For(this);
    }
}
