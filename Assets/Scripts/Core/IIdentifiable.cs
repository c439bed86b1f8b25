namespace Tarnwick.Core;

/// <summary>A record of the asset database, or a scene object that the server knows.</summary>
public interface IIdentifiable
{
    string Id { get; }
}
