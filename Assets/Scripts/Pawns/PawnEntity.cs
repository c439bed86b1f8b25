/*
 * Holds the state of one pawn: its id, the record of its kind, and the tags, stats and movement
 * built from that record. No property can be reassigned after the constructor, so these parts stay
 * together.
 */
using Engine;
using Tarnwick.Core;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Movement;
using Tarnwick.Tags;

namespace Tarnwick.Pawns;

/// <summary>All that one pawn is, apart from its body.</summary>
public sealed class PawnEntity
{
    public PawnEntity(PawnId id, PawnRecord record, ILogger logger)
    {
        Id = id;
        Record = record;
        AttackLayer = record.AttackLayerMask;
        Tags = new TagCollection(record.Tags, logger);
        Traits = new PawnTraits(record.Traits, record.Modifiers);
        Movement = new PawnMovementEntity(record);
        // This is built on the stats, so Traits must be assigned first.
        Equipment = new PawnEquipmentEntity(Traits);
    }

    public PawnId Id { get; }
    public PawnRecord Record { get; }
    public LayerMask AttackLayer { get; }
    public TagCollection Tags { get; }
    public PawnTraits Traits { get; }
    public PawnMovementEntity Movement { get; }
    public PawnEquipmentEntity Equipment { get; }
}
