/*
 * Bundles a request to load a level with the settings of that load.
 */
namespace Tarnwick.Levels;

public sealed record LoadLevelEventArgs(ILoadLevelRequest Request, LevelLoadingSettings Settings);
