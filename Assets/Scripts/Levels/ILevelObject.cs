using Engine;
using Tarnwick.Core;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Levels;

/// <summary>A thing in a level that the game can search for and point at. A component already has the name, the object and the transform.</summary>
public interface ILevelObject : IIdentifiable, ISearchable
{
    string Name { get; }

    SceneObject Object { get; }

    /// <summary>A search never finds an object that has no zone.</summary>
    LevelZone? Zone { get; }

    /// <summary>The models that flash when the object is showcased.</summary>
    MeshRenderer[] Stages { get; }
}
