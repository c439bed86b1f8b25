/*
 * Tells a resolved number from a missing one: default has Valid false, while a constructed 0 is
 * valid.
 */
namespace Corvane.Traits.Formulas;

public readonly struct FormulaPartValue(float value)
{
    public bool Valid { get; } = true;
    public float Value { get; } = value;
}
