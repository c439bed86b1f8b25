using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Movement;
using Tarnwick.Tags;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.Interactions;

/// <summary>
/// A trigger volume that tells who enters and leaves it, and that can ask one of them to stay for a time.
/// It decides nothing itself: stations, panels and triggers listen to its events.
/// </summary>
public class Interaction : Component, IInteractable
{
    private const float BarHeight = 2;

    // Each interactor is counted once for each of its colliders that is inside.
    private readonly Dictionary<IInteractor, int> _interactors = [];
    private readonly ProcessHandle _wait = new("Interaction/StartTimedInteraction");
    private ProcessManager _processManager = null!;
    private ProgressBarFactory _progressBarFactory = null!;
    private Vector3? _originalSize;
    private IInteractor? _activeInteractor;
    private IPawnMovement? _movement;
    private TimedProgressBar? _progressBar;

    [Authored] private float activeSizeIncrease = 0.2f;
    [Authored] private bool disableProgressBar;

    /// <summary>The seconds that an interactor must stay. At 0 the zone has no timed interaction.</summary>
    [Authored] public float InteractionDuration { get; set; }

    /// <summary>When false, the wait starts each time the interactor stops, and it is cancelled when he moves.</summary>
    [Authored] public bool InteractWhileMoving { get; set; } = true;

    /// <summary>When it is not empty, only interactors with one of these tags get in.</summary>
    [Authored] public Tag[] Whitelist { get; private set; } = [];

    /// <summary>These are listed for other components. The zone itself does not read them.</summary>
    [Authored] public Collider[] Colliders { get; private set; } = [];

    /// <summary>The first interactor has entered the empty zone.</summary>
    [Authored] public AuthoredEvent OnInteractionEnter { get; private set; } = new();

    /// <summary>The last interactor has left.</summary>
    [Authored] public AuthoredEvent OnInteractionExit { get; private set; } = new();

    [Authored] public AuthoredEvent<IInteractor> OnInteractorEntered { get; private set; } = new();
    [Authored] public AuthoredEvent<IInteractor> OnInteractorExited { get; private set; } = new();
    [Authored] public AuthoredEvent<IInteractor> OnInteractionStarted { get; private set; } = new();
    [Authored] public AuthoredEvent<IInteractor> OnInteractionCanceled { get; private set; } = new();
    [Authored] public AuthoredEvent<IInteractor> OnInteractionCompleted { get; private set; } = new();

    /// <summary>
    /// True while anybody is inside. Panels take it to mean the player, so nobody else with a tag of the whitelist may walk
    /// through their zones. The workshop's workers have such a tag, and stay behind their stations.
    /// </summary>
    public bool Occupied => _interactors.Count > 0;
    public Vector3 OriginalSize => _originalSize ??= Transform.LocalScale;
    public Vector3 AdditionalSize => new(activeSizeIncrease, 0, activeSizeIncrease);

    public void Construct(ProcessManager processManager, ProgressBarFactory progressBarFactory) =>
        (_processManager, _progressBarFactory) = (processManager, progressBarFactory);

    public virtual void InteractorEnter(IInteractor interactor)
    {
        if ((_interactors[interactor] = _interactors.GetValueOrDefault(interactor) + 1) > 1) return;
        interactor.Add(this);
        interactor.OnDisabled += Release;
        OnInteractorEntered.Invoke(interactor);
        // A listener may have switched the zone off, as a pickup does.
        if (!_interactors.ContainsKey(interactor)) return;
        StartTimedInteraction(interactor);
        if (_interactors.Count != 1) return;
        Transform.LocalScale = OriginalSize + AdditionalSize;
        OnInteractionEnter.Invoke();
    }

    public virtual void InteractorExit(IInteractor interactor)
    {
        if (_interactors.ContainsKey(interactor) && --_interactors[interactor] == 0) Release(interactor);
    }

    protected override void TriggerEntering(Collider other)
    {
        if (Enabled && other.Object.Get<IInteractor>() is { enabled: true } interactor && Admits(interactor)) InteractorEnter(interactor);
    }

    protected override void TriggerLeaving(Collider other)
    {
        if (other.Object.Get<IInteractor>() is { } interactor && _interactors.ContainsKey(interactor)) InteractorExit(interactor);
    }

    protected override void Disabling()
    {
        foreach (var interactor in _interactors.Keys.ToArray()) Release(interactor);
    }

    private bool Admits(IInteractor interactor) => Whitelist.Length == 0 || interactor switch
    {
        PawnInteractor pawn => pawn.Pawn.Entity.Tags.Contains(Whitelist),
        TagComponent tagged => tagged.Exists(Whitelist),
        _ => true,
    };

    /// <summary>Whoever leaves cancels the timed interaction, also when it is somebody else's.</summary>
    private void Release(IInteractor interactor)
    {
        if (!_interactors.Remove(interactor)) return;
        interactor.Remove(this);
        interactor.OnDisabled -= Release;
        CancelTimedInteraction();
        OnInteractorExited.Invoke(interactor);
        if (Occupied) return;
        Transform.LocalScale = OriginalSize;
        OnInteractionExit.Invoke();
    }

    private void StartTimedInteraction(IInteractor interactor)
    {
        if (InteractionDuration <= 0 || _activeInteractor is not null) return;
        _activeInteractor = interactor;
        if (InteractWhileMoving)
        {
            StartProgress();
            return;
        }
        _movement = (interactor as Component)?.Object.Get<IPawnMovement>();
        _movement?.OnMoveStart += CancelProgress;
        _movement?.OnMoveStop += StartProgress;
    }

    private void CancelTimedInteraction()
    {
        _movement?.OnMoveStart -= CancelProgress;
        _movement?.OnMoveStop -= StartProgress;
        _movement = null;
        CancelProgress();
        _activeInteractor = null;
    }

    private void StartProgress()
    {
        var interactor = _activeInteractor!;
        TakeProgressBar()?.CancelProgressInstant();
        if (!disableProgressBar)
        {
            _progressBar = _progressBarFactory.CreateTimed(Transform.Position + Vector3.UnitY * BarHeight);
            _progressBar.StartProgress(InteractionDuration);
        }
        _processManager.Run(_wait, Wait(), () =>
        {
            // A full bar returns to its pool, where another zone may get it.
            _progressBar = null;
            OnInteractionCompleted.Invoke(interactor);
        });
        OnInteractionStarted.Invoke(interactor);
    }

    private void CancelProgress()
    {
        if (_activeInteractor is not { } interactor || !_processManager.Running(_wait)) return;
        _processManager.Kill(_wait);
        TakeProgressBar()?.CancelProgress();
        OnInteractionCanceled.Invoke(interactor);
    }

    /// <summary>Returns null for a bar that a level load has already returned to its pool.</summary>
    private TimedProgressBar? TakeProgressBar()
    {
        var bar = _progressBar;
        _progressBar = null;
        return bar.IsAlive() && bar.Object.ActiveSelf ? bar : null;
    }

    private IEnumerator Wait()
    {
        yield return new WaitSeconds(InteractionDuration);
    }
}
