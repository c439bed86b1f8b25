using System;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Audio;

/// <summary>Plays every sound of the interface and all feedback. It lives in the root scene, because the sign-in is heard too.</summary>
public sealed class UISoundController : AudioPlayerController
{
    /// <summary>A screen or a popup opens with its first record and closes with its second one.</summary>
    public const int Opening = 0, Closing = 1;

    private const string DialogKey = "Dialog";

    private AudioEventContainer _inputFeedback = null!, _interactionFeedback = null!, _inventory = null!, _screens = null!;
    private AudioEventContainer _popups = null!, _gacha = null!, _game = null!, _tutorialDialogue = null!;

    [Authored(Required = true)] private AudioMixer mixer = null!;
    [Authored(Required = true)] private AudioEventContainerRecord inputFeedback = null!, interactionFeedback = null!, inventory = null!, screens = null!;
    [Authored(Required = true)] private AudioEventContainerRecord popups = null!, gacha = null!, gameFeedback = null!, tutorialDialogue = null!;

    /// <param name="pitch">A factor for sounds that rise as they repeat.</param>
    public void Input(Sounds.InputFeedback key, float pitch = 1) => Play(_inputFeedback, key, pitch);

    /// <inheritdoc cref="Input"/>
    public void Interaction(Sounds.InteractionsFeedback key, float pitch = 1) => Play(_interactionFeedback, key, pitch);

    public void Inventory(Sounds.InventoryFeedback key) => Play(_inventory, key);

    public void Gacha(Sounds.Gacha key) => Play(_gacha, key);

    public void Game(Sounds.GameFeedback key) => Play(_game, key);

    public void Tutorial(Sounds.TutorialDialogoue key) => Play(_tutorialDialogue, key);

    /// <summary>Every screen that isn't muted must be listed in the container.</summary>
    public void Screen(UIScreen screen, int select)
    {
        var records = _screens.EventByKey(screen.GetType().Name).EventRecords;
        if (select < records.Count) Play(records[select]);
    }

    /// <summary>A popup without records in the container is silent.</summary>
    public void Popup(UIPopup popup, int select) => Popup(popup.GetType().Name, select);

    /// <summary>Plays the sound of a message box that belongs to no screen.</summary>
    public void Dialog(int select) => Popup(DialogKey, select);

    /// <inheritdoc cref="Input"/>
    public void Play(SoundEventRecord record, float pitch = 1)
    {
        var player = NextAudioPlayer().Set(record);
        player.Source!.Pitch *= pitch;
        player.Play();
    }

    /// <summary>Plays a sound of the game feedback after so many seconds.</summary>
    public void PlayDelayed(string eventKey, double delay) =>
        NextAudioPlayer().Set(_game.EventByKey(eventKey).EventRecords[0]).Schedule(AudioOutput.Clock + delay);

    public void OnShowHint(bool show) => Input(show ? Sounds.InputFeedback.Hint : Sounds.InputFeedback.HintClose);

    protected override void OnInitialize()
    {
        // The audio manager only exists after the sign-in, and a player who muted the game expects silence before it too.
        mixer.Set(AudioUtility.UiVolumeParam, AudioUtility.LinearToDB(AudioPreferences.SoundMuted ? 0 : AudioPreferences.SoundVolume));
        (_inputFeedback, _interactionFeedback, _inventory, _screens) = (new(inputFeedback), new(interactionFeedback), new(inventory), new(screens));
        (_popups, _gacha, _game, _tutorialDialogue) = (new(popups), new(gacha), new(gameFeedback), new(tutorialDialogue));
    }

    private void Play<TKey>(AudioEventContainer container, TKey key, float pitch = 1) where TKey : struct, Enum =>
        PlayAudioEvent(container.EventByKey(Enum.GetName(key) ?? key.ToString()), pitch: pitch);

    private void Popup(string key, int select)
    {
        var records = _popups.EventRecords(key);
        if (select < records.Count) Play(records[select]);
        else if (records.Count > 0) Input(Sounds.InputFeedback.ClosePopup);
    }
}
