using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A flying particle effect, such as a spark with a trail.</summary>
public sealed class UIFlyerParticle : UIFlyer
{
    [Authored(Required = true)] public ParticleSystem UIParticle { get; private set; } = null!;

    public override void Start()
    {
        UIParticle.Play();
        base.Start();
    }
}
