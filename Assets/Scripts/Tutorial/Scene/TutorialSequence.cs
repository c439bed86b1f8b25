using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Features;
using Tarnwick.Players;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Showcases;

namespace Tarnwick.Tutorial;

/// <summary>Events of the scene that run when a step becomes current. They don't run for the first step.</summary>
[Authored]
public sealed class SequenceEvent
{
    public TutorialStepRecord Step { get; set; } = null!;
    public AuthoredEvent OnStarted { get; set; } = new();
}

/// <summary>
/// Plays a tutorial when an event of the level calls <see cref="Play"/>. It waits until the player is free in the town and feature
/// introductions have ended, and it is skipped when a newer tutorial starts.
/// </summary>
public sealed class TutorialSequence : Component
{
    private TutorialService _service = null!;
    private TutorialUIHandler _overlay = null!;
    private Showcase _showcase = null!;
    private FeatureIntroductionService _introductions = null!;
    private PlayerPlaceService _place = null!;
    private CancellationToken _sessionCanceller;
    private TutorialSequenceEntity? _entity;
    private bool _waiting;
    private bool _playing;
    private bool _gaveWay;

    [Authored] private TutorialSequenceRecord? record;

    /// <summary>The real seconds between the call and the first step, in which the player sees the reward that came before.</summary>
    [Authored] private float delay;

    [Authored] private AuthoredEvent onStared = new();
    [Authored] private List<SequenceEvent> sequenceEvents = [];
    [Authored] private AuthoredEvent onCompleted = new();

    /// <summary>The lesson that follows this one, in a later session too. When a newer lesson interrupts this one, the next start brings it.</summary>
    [Authored] private TutorialSequence? next;

    public TutorialSequenceRecord? Record => record;

    private bool MayShow => _place.FreeInTown && _overlay.Loaded && !_introductions.IntroductionActive;

    public void Construct(
        TutorialService service, TutorialUIHandler overlay, Showcase showcase, FeatureIntroductionService introductions, PlayerPlaceService place,
        CancellationToken sessionCanceller)
    {
        (_service, _overlay, _showcase, _introductions) = (service, overlay, showcase, introductions);
        (_place, _sessionCanceller) = (place, sessionCanceller);
        _entity = service.GetSequence(record?.Id ?? throw new ContentException($"The tutorial {Name} needs a record"));
    }

    [Callable]
    public void Play()
    {
        if (_entity is { Completed: true }) next?.Play();
        if (_playing || _waiting || _entity is not { Completed: false } entity) return;
        if (entity.Repeatable || !(entity.Accepted || _service.Accepting(entity))) _service.BeginTutorial(entity, _sessionCanceller);
        _overlay.Announce(entity);
        ShowWhenFree(entity).Forget();
    }

    /// <summary>Plays the tutorial, and ends when it is over or couldn't begin.</summary>
    public Task PlayAsync()
    {
        Play();
        return Tasks.WaitUntil(() => !_waiting && !_playing, Lifetime);
    }

    /// <summary>Skips what is left of the tutorial.</summary>
    [Callable]
    public void Complete()
    {
        if (_entity is { Completed: false }) _service.SkipTutorial(_entity, _sessionCanceller);
    }

    protected override void Waking()
    {
        if (_entity is not { Completed: false } entity) return;
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => entity.OnStepChanged += OnStepChanged, () => entity.OnStepChanged -= OnStepChanged);
        subscriptions.Add(() => entity.OnComplete += OnComplete, () => entity.OnComplete -= OnComplete);
        subscriptions.Add(() => _overlay.OnAnnounced += GiveWay, () => _overlay.OnAnnounced -= GiveWay);
    }

    /// <summary>The overlay must not outlive its level.</summary>
    protected override void Disabling()
    {
        if (!_sessionCanceller.IsCancellationRequested) Stop();
    }

    private async Task ShowWhenFree(TutorialSequenceEntity entity)
    {
        _waiting = true;
        try
        {
            await Tasks.WaitUntil(() => MayShow && !_service.Accepting(entity), Lifetime);
            if (delay > 0) await Tasks.Delay(delay, Lifetime, scaled: false);
            await Tasks.WaitUntil(() => MayShow, Lifetime);
        }
        finally
        {
            _overlay.EndAnnouncement(entity);
        }
        // If the server refused the beginning, no tap could complete the step, so the overlay would lock the player in.
        _playing = _waiting && entity.Accepted;
        _waiting = false;
        if (!_playing) return;
        _overlay.SetupStepUI(entity.CurrentStep);
        onStared.Invoke();
        if (record!.EnableShowcase) _showcase.Activate(new ShowcaseRequest { Transform = Transform });
    }

    private void GiveWay(TutorialSequenceEntity newer)
    {
        // A player who left the city in the middle would find its pointer on the map for ever.
        var left = _entity is { Accepted: true, CurrentStepIndex: > 0 };
        if (newer == _entity || !(_playing || _waiting || left)) return;
        _waiting = false;
        _gaveWay = true;
        Complete();
    }

    private void OnStepChanged(TutorialStepRecord? step)
    {
        // What has been said isn't said again at the next start of the game.
        if (step is { EnableOverlay: false } && _entity!.StepRecords[_entity.CurrentStepIndex - 1].EnableOverlay)
            _service.UpdateStep(_entity, _entity.CurrentStepIndex, _sessionCanceller);
        sequenceEvents.FirstOrDefault(entry => entry.Step.Id == step?.Id)?.OnStarted.Invoke();
    }

    private void OnComplete(TutorialSequenceEntity entity)
    {
        Stop();
        onCompleted.Invoke();
        if (!_gaveWay) next?.Play();
    }

    private void Stop()
    {
        if (!_playing) return;
        _playing = false;
        if (_showcase.Request.Transform == Transform) _showcase.Deactivate();
        _overlay.ReleaseSequence(_entity!);
    }
}
