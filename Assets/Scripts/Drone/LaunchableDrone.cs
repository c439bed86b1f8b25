using System.Numerics;
using Engine;

namespace Tarnwick.Drone;

/// <summary>The drone that the player throws and catches. It follows his hand instead of hanging in it, because his skin can be replaced.</summary>
public sealed class LaunchableDrone : Component
{
    private const float ScaleDuration = 0.15f;

    private Transform? _hand;
    private float _height;

    [Authored(Required = true)] private Animator animator = null!;

    /// <summary>How high it climbs before it disappears.</summary>
    [Authored] private float ceiling = 22;

    [Authored] private float climbDuration = 1.1f;

    public void Hold(Transform hand)
    {
        Tweens.Kill(this);
        (_hand, _height) = (hand, 0);
        Object.SetActive(true);
        LateUpdating();
        Scale(1);
    }

    public void Launch()
    {
        _hand = null;
        animator.SetTrigger("Open");
        Transform.MoveTo(Transform.Position + Vector3.UnitY * ceiling, climbDuration).Ease(Ease.InSine).Unscaled().For(this).OnComplete(PutAway);
    }

    /// <summary>Sinks from the sky into the hand.</summary>
    public void Descend(Transform hand, float seconds)
    {
        Hold(hand);
        _height = ceiling;
        animator.SetTrigger("Open");
        Tweens.Run(ceiling, 0, seconds, height => _height = height).Ease(Ease.OutQuad).Unscaled().For(this);
    }

    public void Fold() => animator.SetTrigger("Close");

    public void PutAway()
    {
        Tweens.Kill(this);
        _hand = null;
        Scale(0).OnComplete(() => Object.SetActive(false));
    }

    protected override void LateUpdating()
    {
        if (_hand.IsAlive()) Transform.Position = _hand.Position + Vector3.UnitY * _height;
    }

    private Tween Scale(float scale) => Transform.ScaleTo(scale, ScaleDuration).Unscaled().For(this);
}
