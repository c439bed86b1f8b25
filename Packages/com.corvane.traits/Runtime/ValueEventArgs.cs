/*
 * Carries a value from before and after a change, unchecked.
 */
namespace Corvane.Traits;

public class ValueEventArgs(float oldValue, float newValue)
{
    public float OldValue { get; } = oldValue;
    public float NewValue { get; } = newValue;
}
