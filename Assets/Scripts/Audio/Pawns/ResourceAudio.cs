/*
 * Builds one sound event from the node's resources at the start, then plays it at the node when a
 * pawn's hit changes its HP, on top of the attacker's tool. Declined hits and destruction use
 * shared sounds of the combat controller instead, played without a position. Construct has to come
 * before Starting and Enabling, which read the node.
 */
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Audio;

/// <summary>Answers a hit on a resource node with the sound of the tool and the sounds of what the node holds.</summary>
public sealed class ResourceAudio : Component
{
    private readonly AudioEvent _soundEvent = new();
    private CombatSoundsController _combatSound = null!;
    private ResourceNode _node = null!;

    public void Construct(AudioManager audio, ResourceNode node) => (_combatSound, _node) = (audio.GameSound.Combat, node);

    protected override void Starting()
    {
        // Items without a sound give null, which OfType drops. Distinct keeps a sound shared by
        // two items from being added, and so played, twice at once.
        foreach (var key in _node.Entity.Resources.Select(line => SoundOf(line.Item)).OfType<string>().Distinct()) _combatSound.AddSound(key, _soundEvent);
    }

    protected override void Enabling()
    {
        _node.OnDamageDeclined += PlayDeclinedHit;
        _node.OnHpChanged.Add(PlayHit);
        _node.OnDestroyed.Add(PlayOnDestroyed);
    }

    protected override void Disabling()
    {
        _node.OnDamageDeclined -= PlayDeclinedHit;
        _node.OnHpChanged.Remove(PlayHit);
        _node.OnDestroyed.Remove(PlayOnDestroyed);
    }

    private static string? SoundOf(IItemEntity? item) => (item as ResourceItemEntity)?.Sound ?? (item as CurrencyItemEntity)?.Sound;

    private void PlayHit(DamageContext context)
    {
        // HP changes that no pawn caused stay silent.
        if (context.Attacker is not Pawn attacker) return;
        _combatSound.ToolHitSound(attacker);
        _combatSound.PlayAudioEvent(_soundEvent, Transform);
    }

    private void PlayDeclinedHit(Pawn pawn)
    {
        _combatSound.ToolHitSound(pawn);
        _combatSound.DeclineHit();
    }

    private void PlayOnDestroyed() => _combatSound.LastHit();
}
