using System;
using Corvane.Utility;

namespace Corvane.Traits.Modifiers;

/// <summary>One contribution to a stat. It is fixed, or a range from which each read returns another random value.</summary>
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

    /// <summary>The value. For a percentage of 25 it is 0.25.</summary>
    public float Value
    {
        get
        {
            var value = IsValueRange ? ValueRange.Random : ValueSingle;
            if (ValueType == ValueType.Integer) value = MathF.Round(value);
            return Type == ModifierType.Percentage ? value / 100 : value;
        }
    }

    /// <summary>Reads "12" or "0.5" as a constant, "-30%" as a percentage, and "2 5" as a range.</summary>
    public static bool TryParse(string text, out Modifier modifier)
    {
        var type = text.EndsWith('%') ? ModifierType.Percentage : ModifierType.Constant;
        var valueType = text.Contains('.') ? ValueType.Decimal : ValueType.Integer;
        var read = FloatRange.TryParse(text.TrimEnd('%'), out var range);
        modifier = range.Delta == 0 ? new Modifier(type, valueType, range.Min) : new Modifier(type, valueType, range);
        return read;
    }
}
