using System;
using Corvane.Utility;

namespace Corvane.Traits.Modifiers;

/// <summary>One contribution to a stat, fixed or drawn from a range anew at each read.</summary>
public class Modifier : IModifier
{
    public Modifier(ModifierType type, ValueType valueType, float value)
    {
        Type = type;
        ValueType = valueType;
        ValueSingle = value;
    }

    public Modifier(ModifierType type, ValueType valueType, FloatRange value)
    {
        Type = type;
        ValueType = valueType;
        IsValueRange = true;
        ValueRange = value;
    }

    public ModifierType Type { get; }
    public ValueType ValueType { get; }
    public bool IsValueRange { get; }
    public float ValueSingle { get; }
    public FloatRange ValueRange { get; }

    /// <summary>A percentage of 25 gives 0.25.</summary>
    public float Value
    {
        get
        {
            var value = IsValueRange ? ValueRange.Random : ValueSingle;
            if (ValueType == ValueType.Integer) value = MathF.Round(value);
            return Type == ModifierType.Percentage ? value / 100 : value;
        }
    }
}
