using Engine;
using Tarnwick.World.Zones;

namespace Tarnwick.Levels;

/// <summary>A thing in a level that the game can search for and point at.</summary>
// TODO: It should also be identifiable, and nothing implements it yet.
public interface ILevelObject
{
    Transform Transform { get; }

    LevelZone? Zone { get; }

    MeshRenderer[] Stages { get; }
}
