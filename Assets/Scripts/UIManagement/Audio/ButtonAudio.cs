using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Audio;

/// <summary>The click of the button on the same object. It listens by itself, so a layout's onClick can't lose it.</summary>
public sealed class ButtonAudio : UIAudio
{
    [Authored] private Sounds.InputFeedback feedback = Sounds.InputFeedback.Default;

    [Callable]
    public void ClickEvent() => Playback?.Input(feedback);

    protected override void Waking() => Get<Button>()?.OnClick.Add(ClickEvent);
}
