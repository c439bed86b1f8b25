using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens.Raids;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the selection of a raid and the two buttons of the selected one.</summary>
public sealed class RaidsScreenAudio : ScreenHook
{
    private RaidScreenPanelHandler _panels = null!;
    private AudioStateService _audioState = null!;
    private Subscriptions _whileSelected = null!;

    public void Construct(RaidScreenPanelHandler panels, AudioStateService audioState) =>
        (_panels, _audioState, _whileSelected) = (panels, audioState, new Subscriptions(this));

    protected override void Open()
    {
        WhileOpen.Add(() => _panels.OnSelected += OnSelected, () => _panels.OnSelected -= OnSelected);
        WhileOpen.Add(() => { }, _whileSelected.Clear);
    }

    private void OnSelected(RaidPanel panel)
    {
        Playback?.Input(Sounds.InputFeedback.SelectItem);
        _whileSelected.Clear();
        _whileSelected.Add(() => panel.OnClickedStart += OnStartClick, () => panel.OnClickedStart -= OnStartClick);
        _whileSelected.Add(() => panel.OnClickedRush += PlayDeparture, () => panel.OnClickedRush -= PlayDeparture);
    }

    private void OnStartClick(RaidPanel panel)
    {
        PlayDeparture(panel);
        _audioState.SetContext(AudioStateService.Context.HeistLevel);
    }

    private void PlayDeparture(RaidPanel panel) => Playback?.Game(Sounds.GameFeedback.EnterHeist);
}
