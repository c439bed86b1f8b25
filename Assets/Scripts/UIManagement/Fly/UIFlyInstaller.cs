/*
 * Registers each authored settings asset together with the sequence that uses it, so that the
 * container can pass the settings on when it builds the sequence. Another sequence with settings
 * of its own needs a field and a Bind call here.
 */
using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Binds the fly sequences and their settings, which are authored in UI/Fly/Sequences.xml.</summary>
public sealed class UIFlyInstaller : Installer
{
    [Authored(Required = true)] private UIFlyWorldSpaceSequenceSettings worldSpace = null!;
    [Authored(Required = true)] private UIFlyDropSequenceSettings drop = null!;
    [Authored(Required = true)] private UIFlyParticleSequenceSettings particle = null!;
    [Authored(Required = true)] private UIFlyBusinessParticleSequenceSettings businessParticle = null!;
    [Authored(Required = true)] private UIFlyItemElementSequenceSettings itemElement = null!;
    [Authored(Required = true)] private UIFlyFeatureIntroductionSequenceSettings featureIntroduction = null!;

    public override void InstallBindings()
    {
        Bind<UIFlyWorldSpaceSequence, UIFlyWorldSpaceSequenceSettings>(worldSpace);
        // UIFlyItemProcessor takes these settings too and builds its UIFlySequenceShrink from
        // them, so a change to the asset also alters how loot bursts out when the trunk is full.
        Bind<UIFlyDropSequence, UIFlyDropSequenceSettings>(drop);
        Bind<UIFlyParticleSequence, UIFlyParticleSequenceSettings>(particle);
        Bind<UIFlyBusinessParticleSequence, UIFlyBusinessParticleSequenceSettings>(businessParticle);
        Bind<UIFlyItemElementSequence, UIFlyItemElementSequenceSettings>(itemElement);
        Bind<UIFlyFeatureIntroductionSequence, UIFlyFeatureIntroductionSequenceSettings>(featureIntroduction);
    }

    private void Bind<TSequence, TSettings>(TSettings settings) where TSequence : class where TSettings : class
    {
        // The authored instance itself is bound, so its values reach whatever asks for this
        // settings type.
        Container.Bind<TSettings>().Given(settings);
        Container.Bind<TSequence>();
    }
}
