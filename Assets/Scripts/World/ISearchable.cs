using Engine;

namespace Tarnwick.World;

/// <summary>Something whose distance from the player is tracked.</summary>
public interface ISearchable
{
    Transform Transform { get; }
}
