using Corvane.Traits.Stats;
using Corvane.Utility;
using Engine;

namespace Corvane.Traits.Attributes;

public class AttributeRecord : Asset, IIdentifier
{
    [Authored] internal bool isMinValueRange;
    [Authored] internal float minValueSingle;
    [Authored] internal FloatRange minValueRange;
    [Authored] internal float startValuePercentage = 100;

    /// <summary>The attribute's name in look-ups and formulas; not the asset's.</summary>
    [Authored(Required = true)] public string Id { get; internal set; } = "";

    /// <summary>The stat whose value is the attribute's maximum.</summary>
    [Authored(Required = true)] public StatRecord? MaxValue { get; internal set; }

    /// <summary>If it is a range, each read returns another random value.</summary>
    public float MinValue => isMinValueRange ? minValueRange.Random : minValueSingle;

    public float StartValuePercentage => startValuePercentage / 100;

    internal RecordUpdates OnRecordUpdated { get; } = new();
}
