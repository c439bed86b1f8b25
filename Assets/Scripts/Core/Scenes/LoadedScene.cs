using Engine;

namespace Tarnwick.Core.Scenes;

/// <summary>Higher numbers arrived later.</summary>
public readonly record struct LoadedScene(int Index, Scene SceneInstance);
