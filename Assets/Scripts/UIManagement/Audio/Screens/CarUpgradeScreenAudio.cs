using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Screens.CarUpgrade;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the sound of an upgrade. The upgrade button plays its refusals itself.</summary>
public sealed class CarUpgradeScreenAudio : UIAudio
{
    protected override void Waking() => Get<CarUpgradeScreen>()!.OnUpgrade += () => Playback?.Interaction(Sounds.InteractionsFeedback.OnClaim);
}
