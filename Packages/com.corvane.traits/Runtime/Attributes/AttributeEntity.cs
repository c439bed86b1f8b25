using System;

namespace Corvane.Traits.Attributes;

/// <summary>A current value such as health, between a minimum of its own and a maximum that a stat gives.</summary>
public class AttributeEntity : IValueEntity
{
    private IValueEntity _maxValue = null!;
    private float _min;
    private float _value;

    public AttributeEntity(AttributeRecord record, IValueEntity maxValue)
    {
        Record = record;
        Initialize(maxValue);
    }

    /// <summary>Raised at each setting, also when the value stays the same.</summary>
    public event Action<ValueEventArgs>? OnValueUpdated;

    public string Id => Record.Id;
    public string Name => Record.Name;
    public bool Initialized { get; private set; }
    public float Max => _maxValue.Value;

    /// <summary>Where the value starts within the current bounds.</summary>
    public float Base { get; private set; }

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Rebound();
        }
    }

    public float Value
    {
        get => _value;
        set
        {
            var (oldValue, max) = (_value, Max);
            _value = value < _min ? _min : value > max ? max : value;
            OnValueUpdated?.Invoke(new ValueEventArgs(oldValue, _value));
        }
    }

    internal AttributeRecord Record { get; }

    internal void Initialize(IValueEntity maxValue)
    {
        if (_maxValue != maxValue)
        {
            if (_maxValue is not null) _maxValue.OnValueUpdated -= UpdateMax;
            _maxValue = maxValue;
            _maxValue.OnValueUpdated += UpdateMax;
        }
        Min = Record.MinValue;
        Value = Base;
        Initialized = true;
    }

    private void UpdateMax(ValueEventArgs args) => Rebound();

    /// <summary>Limits the value to the current range. A higher maximum doesn't raise it.</summary>
    private void Rebound()
    {
        Base = _min + (Max - _min) * Math.Clamp(Record.StartValuePercentage, 0, 1);
        Value = _value;
    }
}
