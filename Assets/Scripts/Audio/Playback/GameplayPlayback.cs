using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement;

namespace Tarnwick.Audio;

/// <summary>Holds the controllers for pawns, combat and the interface, and plays the feedback of services that make no sound themselves.</summary>
public sealed class GameplayPlayback : PlaybackGroup
{
    private UIManager _uiManager = null!;

    public UISoundController UI { get; private set; } = null!;

    public void Construct(UISoundController ui, UIManager uiManager) => (UI, _uiManager) = (ui, uiManager);

    public void UISoundEvent(AudioEvent audioEvent) => UI.PlayAudioEvent(audioEvent);

    protected override void Starting()
    {
        _uiManager.OnShowHint += UI.OnShowHint;
        AudioState.OnContextChange += OnContext;
    }

    protected override void Destroying()
    {
        _uiManager.OnShowHint -= UI.OnShowHint;
        AudioState.OnContextChange -= OnContext;
    }

    private void OnContext(AudioStateService.Context context)
    {
        if (context == AudioStateService.Context.HeistLevel) UI.Game(Sounds.GameFeedback.EnterHeist);
        else if (context == AudioStateService.Context.HeistTimer) UI.Game(Sounds.GameFeedback.HeistAlarm);
    }
}
