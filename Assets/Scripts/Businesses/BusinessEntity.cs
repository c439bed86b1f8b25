using Engine;

namespace Tarnwick.Businesses;

// TODO: Levels, components, production and the link to the server are missing.
/// <summary>One business of the player.</summary>
public sealed class BusinessEntity(BusinessId id)
{
    public BusinessId Id { get; } = id;

    // TODO: The title comes from the server's definition, and the sprite from the record.
    public string Title => Id.RecordId;

    public AssetReference Sprite => default;

    /// <summary>0 until it is built.</summary>
    public int Level { get; internal set; }

    // TODO: The stats come with the businesses; until then a business has no power.
    public BusinessStats Stats { get; } = new();
}
