/*
 * Works out the whole context afresh on each change of place and each run event, so no history of
 * moves is kept. Initialize subscribes to the place and to level loads; a load then ties the three
 * events of that level's run to Follow, until the next load or Dispose unties them. A repeated
 * call is harmless, since SetContext ignores the context it already has.
 */
using System;
using Engine;
using Tarnwick.Levels;
using Tarnwick.Players;
using Context = Tarnwick.Audio.AudioStateService.Context;

namespace Tarnwick.Audio;

/// <summary>The one place that turns where the player is, and how his run goes, into the audio context. Only cutscenes and adverts interrupt it.</summary>
public sealed class AudioContextFollower(PlayerPlaceService place, LevelManager levelManager, AudioStateService audioState) : IInitialize, IDisposable
{
    private ICityLevelEntity? _run;

    public void Initialize()
    {
        place.OnChanged += Follow;
        levelManager.OnLoaded += OnLevelLoaded;
    }

    public void Dispose()
    {
        place.OnChanged -= Follow;
        levelManager.OnLoaded -= OnLevelLoaded;
        LeaveRun();
    }

    /// <summary>
    /// Gacha returns the current context, so Follow changes nothing there.
    /// </summary>
    private Context ContextOfPlace() => place.Destination switch
    {
        PlayerPlace.Street => Context.MainLevel,
        PlayerPlace.Drone => Context.Drone,
        PlayerPlace.Map => Context.City,
        PlayerPlace.Run => ContextOfRun(),
        PlayerPlace.Gacha => audioState.CurrentContext,
        _ => Context.Init,
    };

    private Context ContextOfRun()
    {
        // _run lasts until the next level loads, so on the way it can still be an ended run, which
        // would give City instead of HeistLevel.
        if (place.OnTheWay || _run is null) return Context.HeistLevel;
        if (_run.Ended) return Context.City;
        return _run.AlarmTriggered ? Context.HeistTimer : Context.HeistLevel;
    }

    private void Follow()
    {
        var context = ContextOfPlace();
        // The music of the loading screen goes on until the town starts its own.
        if (context is Context.MainLevel && audioState.CurrentContext is Context.Init) return;
        audioState.SetContext(context);
    }

    private void OnLevelLoaded(Level level)
    {
        // Must come before _run is overwritten, or the old run would keep calling Follow.
        LeaveRun();
        _run = level.Entity as ICityLevelEntity;
        _run?.OnAlarmTriggered += Follow;
        _run?.OnBusted += OnBusted;
        _run?.OnFinished += OnFinished;
    }

    private void LeaveRun()
    {
        _run?.OnAlarmTriggered -= Follow;
        _run?.OnBusted -= OnBusted;
        _run?.OnFinished -= OnFinished;
        _run = null;
    }

    private void OnBusted(CityLevelBustReason reason) => Follow();

    private void OnFinished(CityLevelFinishReason reason) => Follow();
}
