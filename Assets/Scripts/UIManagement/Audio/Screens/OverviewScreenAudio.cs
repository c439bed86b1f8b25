/*
 * Subscribes in Open to the world manager, its world, the district selection and the camera, and
 * pairs each subscription with its removal in WhileOpen, which the base class clears when the
 * screen closes. The handlers only choose a sound or pass the zoom on to the ticker.
 */
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the flight to the map and back, the selection of districts and the ticks of the zoom.</summary>
public sealed class OverviewScreenAudio : ScreenHook
{
    private WorldManager _worldManager = null!;
    private PlayerPlaceService _place = null!;
    private TouchCameraControls _controls = null!;

    [Authored] private OnValueChangedAudio? cameraFovTicker;

    public void Construct(WorldManager worldManager, PlayerPlaceService place, TouchCameraControls controls) =>
        (_worldManager, _place, _controls) = (worldManager, place, controls);

    public void OnFovChange(float value) => cameraFovTicker?.Tick(value);

    protected override void Open()
    {
        // Kept in locals so that the removals reach the same world and selection handler that were
        // subscribed to, even if the manager has another world by then.
        var world = _worldManager.World;
        var selection = world.SelectionHandler;
        WhileOpen.Add(() => _worldManager.OnStartOpen += PlayFlight, () => _worldManager.OnStartOpen -= PlayFlight);
        WhileOpen.Add(() => world.OnOpened += OnMapOpened, () => world.OnOpened -= OnMapOpened);
        WhileOpen.Add(() => world.OnClose += PlayFlight, () => world.OnClose -= PlayFlight);
        WhileOpen.Add(() => selection.OnSelectedDistrictChange += OnSelected, () => selection.OnSelectedDistrictChange -= OnSelected);
        WhileOpen.Add(() => _controls.OnFovChange += OnFovChange, () => _controls.OnFovChange -= OnFovChange);
        // After a run the screen opens in the middle of the flight.
        if (_place is { OnTheWay: true, Current: PlayerPlace.Run, Destination: PlayerPlace.Map }) PlayFlight();
    }

    private void OnMapOpened() => Playback?.Game(Sounds.GameFeedback.EnterCityEnd);

    private void PlayFlight() => Playback?.Game(Sounds.GameFeedback.EnterCity);

    private void OnSelected(DistrictSelectionArgs args)
    {
        // Moving from one district to another plays one sound, and so does a plain deselection.
        // Only a change with neither district is silent.
        if (args.SelectedDistrict is not null || args.DeselectedDistrict is not null) Playback?.Input(Sounds.InputFeedback.Success);
    }
}
