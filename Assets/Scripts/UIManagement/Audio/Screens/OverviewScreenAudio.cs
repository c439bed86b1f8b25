using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the flight to the map and back, the selection of districts and the ticks of the zoom.</summary>
public sealed class OverviewScreenAudio : ScreenHook
{
    private WorldManager _worldManager = null!;
    private AudioStateService _audioState = null!;
    private TouchCameraControls _controls = null!;

    [Authored] private OnValueChangedAudio? cameraFovTicker;

    public void Construct(WorldManager worldManager, AudioStateService audioState, TouchCameraControls controls) =>
        (_worldManager, _audioState, _controls) = (worldManager, audioState, controls);

    public void OnFovChange(float value) => cameraFovTicker?.Tick(value);

    protected override void Open()
    {
        var world = _worldManager.World;
        var selection = world.SelectionHandler;
        WhileOpen.Add(() => world.OnOpen += OnMapOpen, () => world.OnOpen -= OnMapOpen);
        WhileOpen.Add(() => world.OnOpened += OnMapOpened, () => world.OnOpened -= OnMapOpened);
        WhileOpen.Add(() => world.OnClose += PlayFlight, () => world.OnClose -= PlayFlight);
        WhileOpen.Add(() => selection.OnSelectedDistrictChange += OnSelected, () => selection.OnSelectedDistrictChange -= OnSelected);
        WhileOpen.Add(() => _controls.OnFovChange += OnFovChange, () => _controls.OnFovChange -= OnFovChange);
    }

    private void OnMapOpen()
    {
        PlayFlight();
        _audioState.SetContext(AudioStateService.Context.City);
    }

    private void OnMapOpened() => Playback?.Game(Sounds.GameFeedback.EnterCityEnd);

    private void PlayFlight() => Playback?.Game(Sounds.GameFeedback.EnterCity);

    private void OnSelected(DistrictSelectionArgs args)
    {
        if (args.SelectedDistrict is not null || args.DeselectedDistrict is not null) Playback?.Input(Sounds.InputFeedback.Success);
    }
}
