using System.Numerics;
using Corvane.Traits;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Pawns.Combat;

namespace Tarnwick.Pawns;

/// <summary>Whatever can be attacked.</summary>
public interface ITarget
{
    TraitsHandler Traits { get; }
    Transform Transform { get; }

    /// <summary>It may be attacked now.</summary>
    bool Available { get; }

    /// <summary>What an attacker must hold to do any damage.</summary>
    IEquipmentEntity? RequiredEquipment { get; }

    /// <summary>The point to aim at.</summary>
    Vector3 AlignedPosition => Transform.Position + Vector3.UnitY;

    void Damage(DamageContext context);
}
