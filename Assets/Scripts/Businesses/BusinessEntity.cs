namespace Tarnwick.Businesses;

// TODO: Levels, components, production and the link to the server are missing.
/// <summary>One business of the player.</summary>
public sealed class BusinessEntity(BusinessId id)
{
    public BusinessId Id { get; } = id;

    /// <summary>0 until it is built.</summary>
    public int Level { get; internal set; }

    // TODO: The stats come with the businesses; until then a business has no power.
    public BusinessStats Stats { get; } = new();
}
