using Engine;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>The effects of a boost: some run while the server is asked, others show its answer.</summary>
public sealed class BoostScreenParticleController : Component
{
    [Authored] private ParticleSystem[] waiting = [];
    [Authored] private ParticleSystem[] success = [];
    [Authored] private ParticleSystem[] failed = [];
    [Authored] private ParticleSystem[] levelUp = [];

    /// <summary>The wait stays visible for this long, even when the server answers at once.</summary>
    [Authored] private float answerDelay = 0.15f;

    public void Begin()
    {
        foreach (var effect in waiting) effect.Play();
    }

    public void Success() => Answer(success);

    public void Failed() => Answer(failed);

    public void LevelUp() => Answer(levelUp);

    private void Answer(ParticleSystem[] effects) => Tweens.Later(answerDelay, () =>
    {
        foreach (var effect in waiting) effect.Stop(clear: true);
        foreach (var effect in effects) effect.Play();
    }).Unscaled().For(this);
}
