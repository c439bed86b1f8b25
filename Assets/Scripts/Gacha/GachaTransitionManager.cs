/*
 * Moves the player into the gacha room and back while a cover hides the change. Open and Close
 * claim the way through PlayerPlaceService, and ToggleAsync runs EnterAsync or LeaveAsync and
 * reports the arrival. The steps of entering push their undos on a stack; LeaveAsync pops them
 * behind the cover, last first, and a failure pops them too. The drone's events set which screen
 * the way back opens. Once loaded, the room scene is kept and stays disabled between visits.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Scenes;
using Tarnwick.Drone;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Gacha;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Gacha;

/// <summary>The screen that opens when the player leaves the gacha.</summary>
public enum GachaTransitionReturnType
{
    Gameplay = 1,
    Drone = 2,
}

/// <summary>Takes the player to the gacha room and back, behind the cover of clouds.</summary>
public sealed class GachaTransitionManager(
    AssetManager assetManager, LevelManager levelManager, PlayerSpawner playerSpawner, ScreenManager screenManager, Lazy<UIManager> uiManager,
    SceneManager sceneManager, Lazy<ItemShowcase> itemShowcase, DroneManager droneManager, PlayerPlaceService place, CancellationToken session)
    : IInitialize, IDisposable
{
    private const string RequestId = nameof(GachaTransitionManager);

    // Each finished step of the way in leaves its undo here. Leaving runs them, and so does a failure on the way in.
    private readonly Stack<Action> _undo = [];
    /// <summary>
    /// Read when the undo runs, not when the room is entered, so drone events during the visit
    /// still change the screen.
    /// </summary>
    private GachaTransitionReturnType _returnType;
    private PlayerPlace _cameFrom;

    /// <summary>Null until the player has entered the room for the first time.</summary>
    public GachaRoom? GachaRoom { get; private set; }

    /// <summary>True on the way into the room and out of it.</summary>
    public bool Toggling => place.OnTheWay && (place.Current is PlayerPlace.Gacha || place.Destination is PlayerPlace.Gacha);

    private AssetReference RoomScene => assetManager.Content.GachaScene;

    public void Initialize()
    {
        droneManager.OnActivated += ReturnToDrone;
        droneManager.OnDeactivated += ReturnToGameplay;
    }

    public void Dispose()
    {
        droneManager.OnActivated -= ReturnToDrone;
        droneManager.OnDeactivated -= ReturnToGameplay;
    }

    public void Open(GachaTransitionReturnType returnType)
    {
        // TryLeave must succeed before the fields are written, or a refused call would change
        // where the running visit returns to.
        if (place.Current is PlayerPlace.Gacha || !place.TryLeave(PlayerPlace.Gacha)) return;
        (_returnType, _cameFrom) = (returnType, place.Current);
        ToggleAsync(EnterAsync).Forget();
    }

    public void Close()
    {
        if (place.Current is PlayerPlace.Gacha && place.TryLeave(_cameFrom)) ToggleAsync(LeaveAsync).Forget();
    }

    private void ReturnToDrone() => _returnType = GachaTransitionReturnType.Drone;

    private void ReturnToGameplay() => _returnType = GachaTransitionReturnType.Gameplay;

    private async Task ToggleAsync(Func<Task> transition)
    {
        try
        {
            await transition();
            place.Arrive(place.Destination);
        }
        catch (Exception) when (!session.IsCancellationRequested)
        {
            // A cancelled session skips this block, so its exception passes on with no undo. The
            // undos run before Arrive, so the old place is set up again when it is reported.
            UndoAll();
            uiManager.Value.GetUIComponent<CityTransition>()?.CloseImmediately();
            place.Arrive(_cameFrom);
            throw;
        }
    }

    private async Task EnterAsync()
    {
        // Captured once, so the undos act on the same level and player that were switched off,
        // even if the managers' current ones change.
        var (level, player) = (levelManager.Active!, playerSpawner.Player!);
        var previousScene = _cameFrom is PlayerPlace.Map ? assetManager.Content.WorldScene : level.Entity.SceneAssetReference;
        Step(() => player.Deactivate(RequestId), () => player.Activate(RequestId));
        Step(() => level.DisableNpcs(RequestId), () => level.EnableNpcs(RequestId));

        var cover = await LoadCoverAsync();
        await cover.OpenAsync(session);
        var room = GachaRoom ??= await LoadRoomAsync();
        await LoadScreenAsync();
        itemShowcase.Value.Deactivate();
        // The stack turns the order round on the way back: return screen, camera, room scene off,
        // old scene on, NPCs, player.
        Step(() => sceneManager.Disable(previousScene), () => sceneManager.Enable(previousScene));
        Step(() => sceneManager.Enable(RoomScene), () => sceneManager.Disable(RoomScene));
        Step(room.Open, room.Closed);
        Step(() => screenManager.Open<GachaScreen>(animate: true), OpenReturnScreen);
        room.OwlAppear();
        await cover.CloseAsync(session);
    }

    private async Task LeaveAsync()
    {
        // The screen and the chest go before the cover is loaded; the scenes wait for UndoAll
        // behind it.
        screenManager.Close<GachaScreen>(animate: true);
        GachaRoom!.Close();
        var cover = await LoadCoverAsync();
        await cover.OpenAsync(session);
        UndoAll();
        await cover.CloseAsync(session);
    }

    /// <summary>
    /// The undo is pushed after the step has run, so a step that throws leaves none behind.
    /// </summary>
    private void Step(Action step, Action undo)
    {
        step();
        _undo.Push(undo);
    }

    /// <summary>
    /// Each undo is popped before it runs, so a later call cannot run it twice.
    /// </summary>
    private void UndoAll()
    {
        while (_undo.TryPop(out var undo)) undo.TryInvoke();
    }

    private void OpenReturnScreen() =>
        screenManager.LoadAndOpen(_returnType is GachaTransitionReturnType.Drone ? ViewKeys.ScreenId<OverviewScreen>() : ViewKeys.ScreenId<GameplayScreen>());

    private Task<CityTransition> LoadCoverAsync() => uiManager.Value.UIManagerComponentLoader.LoadAsync<CityTransition>(session);

    private async Task<GachaRoom> LoadRoomAsync()
    {
        await sceneManager.Load(new SceneLoadRequest { AssetReference = RoomScene }, session);
        // Kept out of sight until EnterAsync enables it as a step, once the screen has loaded too.
        sceneManager.Disable(RoomScene);
        return sceneManager.Get(RoomScene).GetComponentFromRoot<GachaRoom>() ?? throw new ContentException($"{RoomScene.Id} needs a GachaRoom on a root");
    }

    private Task LoadScreenAsync()
    {
        // Turns the two callbacks into a task. With this option the awaiting code does not
        // continue inside the screen manager's callback.
        var loaded = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        screenManager.Load<GachaScreen>(_ => loaded.SetResult(), loaded.SetException);
        return loaded.Task;
    }
}
