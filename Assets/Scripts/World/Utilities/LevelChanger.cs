/*
 * Wraps the level record that an authored event passes in a load request and hands it to the
 * injected level manager.
 */
using Engine;
using Tarnwick.Levels;

namespace Tarnwick.Worlds;

/// <summary>Lets an authored event load another level.</summary>
public sealed class LevelChanger : Component
{
    private LevelManager _levelManager = null!;

    public void Construct(LevelManager levelManager) => _levelManager = levelManager;

    [Callable]
    public void Change(LevelRecord levelRecord) => _levelManager.Load(new LoadLevelRequest(levelRecord), LevelLoadingSettings.None);
}
