using Tarnwick.Core.Scenes;

namespace Tarnwick.Levels;

/// <summary>Tells a level's scene which level it is.</summary>
public readonly record struct LevelSceneArgs(ILevelEntity LevelEntity) : ISceneArgs;
