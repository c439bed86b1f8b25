using Corvane.Traits.Formulas;
using Corvane.Utility;
using Engine;

namespace Corvane.Traits.Stats;

public class StatRecord : Asset, IIdentifier
{
    [Authored] internal bool isBaseValueRange;
    [Authored] internal float baseSingle;
    [Authored] internal FloatRange baseValueRange;

    /// <summary>The stat's name in look-ups, formulas and modifiers; not the asset's.</summary>
    [Authored(Required = true)] public string Id { get; internal set; } = "";
    [Authored] public bool IsClamped { get; internal set; }
    [Authored] public FloatRange Clamp { get; internal set; }

    /// <summary>Computes the base from the other traits of the same entity.</summary>
    [Authored] public FormulaRecord? BaseFormula { get; internal set; }

    /// <summary>For the entity's owner to use; the stat itself doesn't.</summary>
    [Authored] public FormulaRecord? Formula { get; internal set; }

    /// <summary>If it is a range, each read returns another random value.</summary>
    public float Base => isBaseValueRange ? baseValueRange.Random : baseSingle;

    internal RecordUpdates OnRecordUpdated { get; } = new();
}
