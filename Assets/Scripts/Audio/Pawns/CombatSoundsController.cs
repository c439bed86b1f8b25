using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Audio;

/// <summary>Holds the sounds of tools and of the resources that they strike.</summary>
public sealed class CombatSoundsController : AudioPlayerController
{
    private AudioEventContainer _weapons = null!, _resources = null!;

    [Authored(Required = true)] private AudioEventContainerRecord weapons = null!, resources = null!;

    /// <summary>A pawn without a tool, or with one that names no sound, is silent.</summary>
    public void ToolHitSound(Pawn pawn)
    {
        if (pawn.Entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool) && tool.Skin.AttackSound is { Length: > 0 } key)
            PlayAudioEvent(_weapons.EventByKey(key), pawn.Transform);
    }

    public void DeclineHit() => PlayAudioEvent(_resources.EventByKey("hitDecline"));

    public void LastHit(Transform? at = null) => PlayAudioEvent(_resources.EventByKey("hitLast"), at);

    /// <summary>Adds the records of a resource's sound to the event.</summary>
    public void AddSound(string eventKey, AudioEvent target) => target.EventRecords.AddRange(_resources.EventRecords(eventKey));

    protected override void OnInitialize() => (_weapons, _resources) = (new(weapons), new(resources));
}
