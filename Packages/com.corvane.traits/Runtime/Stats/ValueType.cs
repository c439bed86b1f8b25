namespace Corvane.Traits.Stats;

public enum ValueType
{
    /// <summary>Rounded, halves to the even neighbour.</summary>
    Integer = 0,
    Decimal = 1,
    Formula = 2,
}
