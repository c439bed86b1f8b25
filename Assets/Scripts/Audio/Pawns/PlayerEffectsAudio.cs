/*
 * Plays the tool boost sound through the interface's controller whenever the player's booster
 * reports it; the handler is attached in Starting and removed in Destroying, so Construct must
 * have set both fields before then.
 */
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Players;

namespace Tarnwick.Audio;

/// <summary>Plays the sound of the player's tool being boosted.</summary>
public sealed class PlayerEffectsAudio : Component
{
    private Player _player = null!;
    private UISoundController _sounds = null!;

    public void Construct(Player player, UISoundController sounds) => (_player, _sounds) = (player, sounds);

    protected override void Starting() => _player.Booster.OnActivationToolEffect += OnBoosted;

    protected override void Destroying() => _player.Booster.OnActivationToolEffect -= OnBoosted;

    private void OnBoosted() => _sounds.Inventory(Sounds.InventoryFeedback.ToolBoosted);
}
