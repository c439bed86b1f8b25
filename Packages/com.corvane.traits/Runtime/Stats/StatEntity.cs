/*
 * Keeps a base, taken from the record or from a formula result that StatCollection passes in, and
 * works out Value from it and the modifiers. A change of either the modifiers or the formula's
 * result ends in Notify, which reports the old and new value. Initialize and Reset raise no
 * notice.
 */
using System;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;

namespace Corvane.Traits.Stats;

/// <summary>One named number: a base and the modifiers on it, summed up at each read.</summary>
public class StatEntity : IValueEntity
{
    /// <summary>
    /// By the time Notify runs the modifiers have already changed, so the old value has to be
    /// remembered here.
    /// </summary>
    private float _lastValue;

    public StatEntity(StatRecord record)
    {
        Record = record;
        Modifiers.OnCollectionChanged += _ => Notify();
        if (record.BaseFormula is not null) BaseFormula = new FormulaEntity(record.BaseFormula);
        if (record.Formula is not null) Formula = new FormulaEntity(record.Formula);
        // Has to follow the assignment of BaseFormula, which decides whether the stat is
        // initialized at once.
        Initialize();
    }

    public event Action<ValueEventArgs>? OnValueUpdated;

    public string Id => Record.Id;
    public string Name => Record.Name;
    public ModifierCollection Modifiers { get; } = new();
    public FormulaEntity? Formula { get; }
    public bool Initialized => BaseInitialized;
    public float Base { get; private set; }

    /// <summary>Constants first, then all percentages together, then the record's bounds.</summary>
    public float Value
    {
        get
        {
            var value = Base;
            var percentage = 0f;
            foreach (var modifier in Modifiers.Span)
            {
                if (modifier.Type == ModifierType.Percentage) percentage += modifier.Value;
                else value += modifier.Value;
            }
            // Percentages add up and don't compound: base 10, a constant 5 and modifiers of 20%
            // and 30% give 15 + 0.5 * 15 = 22.5.
            return Clamp(value + percentage * value);
        }
    }

    internal StatRecord Record { get; }

    /// <summary>The base of the record, which no formula changes.</summary>
    internal float RawBase { get; private set; }
    internal bool BaseInitialized { get; private set; }
    internal FormulaEntity? BaseFormula { get; }
    internal bool HasBaseFormula => BaseFormula is not null;

    internal void Initialize()
    {
        // Record.Base may draw a random number, so one read serves both.
        Base = RawBase = Clamp(Record.Base);
        // With a base formula, only SetBaseToFormulaEvaluation sets the flag.
        if (!HasBaseFormula) BaseInitialized = true;
        _lastValue = Value;
    }

    internal void Reset() => BaseInitialized = false;

    internal void SetBaseToFormulaEvaluation(float evaluation)
    {
        Base = Clamp(evaluation);
        BaseInitialized = true;
        Notify();
    }

    private void Notify()
    {
        var oldValue = _lastValue;
        // Read once and stored: a range modifier could give another number at a second read, and
        // the next notice's old value wouldn't match this one's new value.
        _lastValue = Value;
        OnValueUpdated?.Invoke(new ValueEventArgs(oldValue, _lastValue));
    }

    private float Clamp(float value)
    {
        if (!Record.IsClamped) return value;
        return value < Record.Clamp.Min ? Record.Clamp.Min : value > Record.Clamp.Max ? Record.Clamp.Max : value;
    }
}
