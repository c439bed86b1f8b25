namespace Tarnwick.Core;

/// <summary>A record that the asset database finds by its id.</summary>
public interface IIdentifiable
{
    string Id { get; }
}
