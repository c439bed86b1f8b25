using Engine;

namespace Tarnwick.Worlds;

/// <summary>Something whose distance from the player is tracked.</summary>
public interface ISearchable
{
    Transform Transform { get; }
}
