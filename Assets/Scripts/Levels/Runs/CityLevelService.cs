using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Levels;

// TODO: A run doesn't count its loot yet, and the service isn't bound.
public sealed class CityLevelService
{
    public void Track(ItemContainer[] items) { }
}
