using Engine;

namespace Tarnwick.Core.Scenes;

/// <summary>Scenes with a higher index were loaded later.</summary>
public readonly record struct LoadedScene(int Index, Scene SceneInstance);
