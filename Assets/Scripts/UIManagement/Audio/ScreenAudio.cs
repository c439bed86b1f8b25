/*
 * Follows one screen from Enabling to Disabling and turns its events into playback calls.
 * Construct has to supply the screen first, because Enabling subscribes to it at once. OpenPopup
 * and ClosePopup extend the listening to each popup for as long as it is open, so sound requests
 * from the screen and its popups end in the same Play method.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement.Audio.Screens;

/// <summary>Makes a screen and its popups heard: their coming, their going, and the sounds that they ask for.</summary>
public class ScreenAudio : UIAudio
{
    private UIScreen _screen = null!;

    /// <summary>The screen itself comes and goes in silence; its popups never do.</summary>
    [Authored] private bool muted = true;

    public void Construct(UIScreen screen) => _screen = screen;

    protected override void Enabling()
    {
        _screen.Popups.OnOpen += OpenPopup;
        _screen.Popups.OnClose += ClosePopup;
        _screen.OnOpenPersistent += Open;
        _screen.OnClosePersistent += Close;
        _screen.AudioResponse += Play;
    }

    protected override void Disabling()
    {
        _screen.Popups.OnOpen -= OpenPopup;
        _screen.Popups.OnClose -= ClosePopup;
        _screen.OnOpenPersistent -= Open;
        _screen.OnClosePersistent -= Close;
        _screen.AudioResponse -= Play;
    }

    protected virtual void Open()
    {
        if (!muted) Playback?.Screen(_screen, UISoundController.Opening);
    }

    protected virtual void Close()
    {
        if (!muted) Playback?.Screen(_screen, UISoundController.Closing);
    }

    private void OpenPopup(UIPopup popup)
    {
        popup.AudioResponse += Play;
        Playback?.Popup(popup, UISoundController.Opening);
    }

    private void ClosePopup(UIPopup popup)
    {
        // Undoes the subscription of OpenPopup, so a popup that opens again isn't heard twice per
        // request.
        popup.AudioResponse -= Play;
        Playback?.Popup(popup, UISoundController.Closing);
    }

    private void Play(Sounds.InputFeedback key) => Playback?.Input(key);
}
