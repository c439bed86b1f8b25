namespace Tarnwick.Businesses;

/// <summary>One business of the player.</summary>
public sealed class BusinessEntity(BusinessId id)
{
    public BusinessId Id { get; } = id;

    /// <summary>0 until it is built.</summary>
    public int Level { get; internal set; }
}
