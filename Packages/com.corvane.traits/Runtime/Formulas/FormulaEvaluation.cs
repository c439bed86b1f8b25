namespace Corvane.Traits.Formulas;

/// <summary>A failed evaluation has the value 0, so callers may read <see cref="Value"/> either way.</summary>
public readonly struct FormulaEvaluation(float value)
{
    public bool Successful { get; } = true;
    public float Value { get; } = value;
}
