using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Tarnwick.Objectives;
using Tarnwick.Pawns.Movement;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement;

/// <summary>A finger that traces a loop, to say that dragging walks. It leaves with the first step.</summary>
public sealed class MoveIndicator : CanvasComponent
{
    private const float FadeSeconds = 0.25f;
    private PlayerSpawner _playerSpawner = null!;
    private ObjectiveShowcase _showcase = null!;
    private TutorialService _tutorials = null!;
    private ObjectiveService _objectives = null!;
    private CancellationToken _sessionCanceller;
    private TutorialSequenceEntity[] _sequences = [];
    private IPawnMovement? _movement;
    private GroupFade _fade = null!;
    private bool _available = true;

    /// <summary>Holds the loop and the finger.</summary>
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    [Authored(Required = true)] private RectTransform finger = null!;

    /// <summary>How far the finger's tip goes to the side and upwards.</summary>
    [Authored] private Vector2 reach = new(200, 80);

    [Authored] private float showDelay = 1;
    [Authored] private float loopDuration = 2.6f;

    /// <summary>A player who has begun one of these knows how to walk. They are skipped when an objective completes during them.</summary>
    [Authored] private TutorialSequenceRecord[] tutorialRecordsToHideIndicator = [];

    /// <summary>It takes some walking, so who has completed it needs no finger. A saved game can bring back the lessons, but not this.</summary>
    [Authored] private ObjectiveRecord? firstWalk;

    public void Construct(
        PlayerSpawner playerSpawner, ObjectiveShowcase showcase, TutorialService tutorials, ObjectiveService objectives, CancellationToken sessionCanceller)
    {
        (_playerSpawner, _showcase, _tutorials, _objectives, _sessionCanceller) = (playerSpawner, showcase, tutorials, objectives, sessionCanceller);
        _sequences = [.. tutorialRecordsToHideIndicator.Select(record => tutorials.GetSequence(record.Id)).OfType<TutorialSequenceEntity>()];
    }

    public bool TutorialSequenceAccepted() => _sequences.Any(sequence => sequence.Accepted || sequence.Completed);

    protected override void Waking()
    {
        _fade = new GroupFade(canvasGroup);
        _fade.Set(false);
        var whileAlive = new Subscriptions(this);
        whileAlive.Add(() => _showcase.OnStart += HideInstant, () => _showcase.OnStart -= HideInstant);
        whileAlive.Add(() => _showcase.OnEnded += ShowSoon, () => _showcase.OnEnded -= ShowSoon);
        whileAlive.Add(() => _objectives.OnCompleted += OnObjectiveCompleted, () => _objectives.OnCompleted -= OnObjectiveCompleted);
        foreach (var sequence in _sequences)
            whileAlive.Add(() => sequence.OnAccepted += OnTutorialSequenceAccepted, () => sequence.OnAccepted -= OnTutorialSequenceAccepted);
    }

    protected override void Enabling() => ShowSoon();

    protected override void Disabling() => HideInstant();

    private void ShowSoon()
    {
        if (!_available || !ActiveAndEnabled || TutorialSequenceAccepted()) return;
        if (firstWalk is not null && _objectives.Get(firstWalk.Id) is { Completed: true }) return;
        Stop();
        if (_playerSpawner.Spawned) Follow(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Follow;
        Tweens.Later(showDelay, ShowUnlessWalking).For(this);
    }

    private void HideInstant()
    {
        Stop();
        _fade.Set(false);
    }

    private void OnTutorialSequenceAccepted(TutorialSequenceEntity sequence) => HideInstant();

    private void OnObjectiveCompleted(ObjectiveEntity objective)
    {
        foreach (var sequence in _sequences)
            if (sequence is { Accepted: true, Completed: false }) _tutorials.SkipTutorial(sequence, _sessionCanceller);
    }

    private void Follow(Player player)
    {
        _movement?.OnMoveStart -= OnPlayerInput;
        _movement = player.Pawn.Movement;
        _movement.OnMoveStart += OnPlayerInput;
    }

    /// <summary>A key that was held through the loading screen gives no start of a move.</summary>
    private void ShowUnlessWalking()
    {
        if (_movement is { Moving: true }) OnPlayerInput();
        else Show();
    }

    private void Show()
    {
        _fade.ShowAnew(FadeSeconds, Ease.OutQuad);
        Tweens.Run(0, MathF.Tau, loopDuration, angle => finger.AnchoredPosition = reach * new Vector2(MathF.Sin(angle), MathF.Sin(2 * angle)))
            .Ease(Ease.Linear).Loop().For(this);
    }

    private void OnPlayerInput()
    {
        _available = false;
        Stop();
        _fade.Hide(FadeSeconds, Ease.OutQuad);
    }

    private void Stop()
    {
        Tweens.Kill(this);
        _playerSpawner.OnSpawned -= Follow;
        _movement?.OnMoveStart -= OnPlayerInput;
        _movement = null;
    }
}
