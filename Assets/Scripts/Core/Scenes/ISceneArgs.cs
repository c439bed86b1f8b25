namespace Tarnwick.Core.Scenes;

/// <summary>What the caller hands to the code of the scene that it loads.</summary>
public interface ISceneArgs;
