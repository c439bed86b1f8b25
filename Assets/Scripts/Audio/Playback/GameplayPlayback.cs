/*
 * Links game services to sounds: Starting subscribes to clicks, hints, shop results, tutorial
 * previews and changes of the audio context, and the handlers pick keys for the interface's
 * controller. Pawn components also reach their controllers through here. Both Construct overloads,
 * this one and the inherited one that sets the audio state, must have run before Starting, whose
 * subscriptions use what they store.
 */
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Drone;
using Tarnwick.Shop;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Audio;

/// <summary>Holds the controllers for pawns, combat and the interface, and plays the feedback of services that make no sound themselves.</summary>
public sealed class GameplayPlayback : PlaybackGroup
{
    private UIManager _uiManager = null!;
    private ShopManager _shop = null!;
    private TutorialUIHandler _tutorials = null!;
    private DroneClickHandler _droneClicks = null!;
    private Subscriptions _dialogue = null!;

    [Authored(Required = true)] public PawnSoundController Pawns { get; private set; } = null!;
    [Authored(Required = true)] public CombatSoundsController Combat { get; private set; } = null!;

    public UISoundController UI { get; private set; } = null!;

    public void Construct(UISoundController ui, UIManager uiManager, ShopManager shop, TutorialUIHandler tutorials, DroneClickHandler droneClicks) =>
        (UI, _uiManager, _shop, _tutorials, _droneClicks) = (ui, uiManager, shop, tutorials, droneClicks);

    /// <summary>
    /// Each record takes the next player of the pawn controller in turn, and pawns and workers
    /// share them. With 8 voices, a ninth record takes over the player of the first, even if that
    /// one is still sounding.
    /// </summary>
    public void PawnSoundEvent(AudioEvent audioEvent, Transform at) => Pawns.PlayAudioEvent(audioEvent, at);

    public void UISoundEvent(AudioEvent audioEvent) => UI.PlayAudioEvent(audioEvent);

    protected override void Starting()
    {
        // Dialogue handlers have a list of their own, because they are replaced with each preview
        // while those of the services stay.
        _dialogue = new Subscriptions(this);
        var services = new Subscriptions(this);
        services.Add(() => _droneClicks.OnClick += OnDroneClick, () => _droneClicks.OnClick -= OnDroneClick);
        services.Add(() => _uiManager.OnShowHint += UI.OnShowHint, () => _uiManager.OnShowHint -= UI.OnShowHint);
        services.Add(() => _tutorials.OnCharacterPreviewLoaded += HookDialogues, () => _tutorials.OnCharacterPreviewLoaded -= HookDialogues);
        services.Add(() => AudioState.OnContextChange += OnContext, () => AudioState.OnContextChange -= OnContext);
        services.Add(() => _shop.OnPurchaseSuccessful += OnPurchased, () => _shop.OnPurchaseSuccessful -= OnPurchased);
        services.Add(() => _shop.OnPurchaseFailed += OnPurchaseFailed, () => _shop.OnPurchaseFailed -= OnPurchaseFailed);
        services.Add(() => _shop.OnPurchasePending += OnPurchasePending, () => _shop.OnPurchasePending -= OnPurchasePending);
    }

    private void HookDialogues(TutorialCharacterPreview preview)
    {
        // The handlers of the preview before must go first, or two previews could both start
        // dialogue sounds.
        _dialogue.Clear();
        _dialogue.Add(() => preview.OnCharacterDialogueStart += Start, () => preview.OnCharacterDialogueStart -= Start);
        _dialogue.Add(() => preview.OnCharacterDialogueNext += Next, () => preview.OnCharacterDialogueNext -= Next);
        _dialogue.Add(() => preview.OnCharacterDialogueSkip += Skip, () => preview.OnCharacterDialogueSkip -= Skip);
        _dialogue.Add(() => preview.OnCharacterDialogueEnd += End, () => preview.OnCharacterDialogueEnd -= End);

        // Named functions let -= remove the very handler that += added; two separately written
        // lambdas would not match.
        void Start() => UI.Tutorial(Sounds.TutorialDialogoue.Start);
        void Next() => UI.Tutorial(Sounds.TutorialDialogoue.Next);
        void Skip() => UI.Tutorial(Sounds.TutorialDialogoue.Skip);
        void End() => UI.Tutorial(Sounds.TutorialDialogoue.End);
    }

    private void OnDroneClick(IDroneClickable? target)
    {
        // A click that reports no target stays silent.
        if (target is not null) UI.Input(Sounds.InputFeedback.Success);
    }

    private void OnPurchased(ShopOfferEntity offer) => UI.Input(Sounds.InputFeedback.CompletePurchase);

    private void OnPurchaseFailed(ShopOfferEntity offer) => UI.Input(Sounds.InputFeedback.Unavailable);

    private void OnPurchasePending(ShopOfferEntity offer) => Log.Error($"<b>{nameof(GameplayPlayback)}:</b> Purchase Pending", this);

    private void OnContext(AudioStateService.Context context)
    {
        // Only these two contexts have a sound here; a change to another one plays nothing.
        if (context == AudioStateService.Context.HeistLevel) UI.Game(Sounds.GameFeedback.EnterHeist);
        else if (context == AudioStateService.Context.HeistTimer) UI.Game(Sounds.GameFeedback.HeistAlarm);
    }
}
