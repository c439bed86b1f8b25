using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens.Raids;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Plays the selection of a raid, and the quick raid that leaves no level. A raid that is played sounds when its level loads.</summary>
public sealed class RaidsScreenAudio : ScreenHook
{
    private RaidScreenPanelHandler _panels = null!;
    private Subscriptions _whileSelected = null!;

    public void Construct(RaidScreenPanelHandler panels) => (_panels, _whileSelected) = (panels, new Subscriptions(this));

    protected override void Open()
    {
        WhileOpen.Add(() => _panels.OnSelected += OnSelected, () => _panels.OnSelected -= OnSelected);
        WhileOpen.Add(() => { }, _whileSelected.Clear);
    }

    private void OnSelected(RaidPanel panel)
    {
        Playback?.Input(Sounds.InputFeedback.SelectItem);
        _whileSelected.Clear();
        _whileSelected.Add(() => panel.OnClickedRush += PlayDeparture, () => panel.OnClickedRush -= PlayDeparture);
    }

    private void PlayDeparture(RaidPanel panel) => Playback?.Game(Sounds.GameFeedback.EnterHeist);
}
