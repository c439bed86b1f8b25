/*
 * Connects a level's scene to the entity it was loaded for. Construct fetches the entity from the
 * scene arguments, and InstallBindings then offers it to the scene's objects, with a further set
 * of services if the level is a run. Enabling and disabling the scene switches the entity, and
 * destroying it ends the alarm source.
 */
using System;
using System.Threading;
using Engine;
using Tarnwick.Core.Scenes;
using Tarnwick.Interactions.Stations;
using Tarnwick.Npcs;

namespace Tarnwick.Levels;

/// <summary>Binds what lives as long as a level's scene.</summary>
public sealed class LevelInstaller : Installer
{
    /// <summary>Names the source that is cancelled when the alarm of a run is over.</summary>
    public const string ALARM_CTS_ID = "ALARM_CTS_ID";

    private ILevelEntity? _entity;
    private CancellationToken _sessionCanceller;
    private CancellationTokenSource? _alarm;

    [Authored(Required = true)] private LevelRecord record = null!;
    [Authored(Required = true)] private Level level = null!;
    [Authored(Required = true)] private LevelObjects objects = null!;

    public void Construct(SceneManager sceneManager, CancellationToken sessionCanceller)
    {
        // The arguments are looked up by the record's scene reference, so it must match the one
        // the level was loaded with; otherwise loading stops here.
        if (!sceneManager.TryGetArgs<LevelSceneArgs>(record.SceneAssetReference, out var args)) throw new InvalidOperationException("No level args found");
        _entity = args.LevelEntity;
        _sessionCanceller = sessionCanceller;
    }

    public override void InstallBindings()
    {
        Container.Bind<ILevelEntity>().Given(_entity);
        Container.Bind<LevelObjects>().Given(objects);
        Container.Bind<Level>().Given(level);
        Container.BindAll<LevelResourceNodeEffectService>();
        Container.Bind<LevelPenaltyService>();
        if (_entity is ICityLevelEntity run) BindRun(run);
        else Container.BindAll<StationWorkshopWatcher>();
    }

    protected override void Enabling() => _entity?.Enable();

    protected override void Disabling() => _entity?.Disable();

    protected override void Destroying()
    {
        // Cancelled before disposal, so that whatever still waits on the token is released when
        // the scene goes. It is null unless BindRun created it.
        _alarm?.Cancel();
        _alarm?.Dispose();
        _alarm = null;
    }

    private void BindRun(ICityLevelEntity run)
    {
        // Linked to the session, so ending the session cancels the alarm too. A Duration of 60
        // with an AlarmDuration of 20 binds a source; with a Duration of 20 or an AlarmDuration of
        // 0 nothing is bound under this id.
        if (run.AlarmDuration > 0 && run.Duration > run.AlarmDuration)
            Container.Bind<CancellationTokenSource>().Given(_alarm = CancellationTokenSource.CreateLinkedTokenSource(_sessionCanceller)).Id(ALARM_CTS_ID);
        Container.Bind<ICityLevelEntity>().Given(run);
        // The interface must listen before the service starts the run, and the trackers must come after it has reset the objectives.
        Container.BindAll<CityLevelUI>();
        Container.BindAll<CityLevelService>();
        Container.BindAll<CityLevelObjectiveHandler>();
        Container.BindAll<CityLevelItemCollector>();
        // Nothing but analytics may follow this line, since runs without the flag leave here.
        if (!run.Features.HasFlag(LevelFeatures.Analytics)) return;
        if (run is HeistLevelEntity) Container.BindAll<HeistLevelAnalytics>();
        else if (run is RaidLevelEntity) Container.BindAll<RaidLevelAnalytics>();
        else if (run is RiotLevelEntity) Container.BindAll<RiotLevelAnalytics>();
    }
}
