using System;
using Engine;
using Tarnwick.Core.Scenes;

namespace Tarnwick.Levels;

/// <summary>Binds what lives as long as a level's scene.</summary>
public sealed class LevelInstaller : Installer
{
    private ILevelEntity _entity = null!;

    [Authored(Required = true)] private LevelRecord record = null!;
    [Authored(Required = true)] private Level level = null!;

    public void Construct(SceneManager sceneManager)
    {
        if (!sceneManager.TryGetArgs<LevelSceneArgs>(record.SceneAssetReference, out var args)) throw new InvalidOperationException("No level args found");
        _entity = args.LevelEntity;
    }

    public override void InstallBindings()
    {
        Container.Bind<ILevelEntity>().Given(_entity);
        Container.Bind<Level>().Given(level);
    }

    protected override void Enabling() => _entity.Enable();

    protected override void Disabling() => _entity.Disable();
}
