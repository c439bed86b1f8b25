using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;
using Tarnwick.Worlds.Zones;
using Utility.Exceptions;

namespace Tarnwick.Interactions.Constructions;

/// <summary>An event that is raised when a completed stage makes <see cref="Stage"/> the active part.</summary>
[Authored]
public sealed class ConstructionUpgradeEvent
{
    public int Stage { get; set; }

    public AuthoredEvent OnCompleted { get; set; } = new();
}

/// <summary>A building site in a level. It shows the current stage, and completes a stage when its timer ends.</summary>
public sealed class Construction : Component, ILevelObject
{
    private ConstructionService _service = null!;
    private ConstructionShowcase _showcase = null!;
    private PlayerPlaceService _place = null!;
    private Timer? _followed;

    /// <summary>What the camera looks at when the construction is finished.</summary>
    [Authored] private Transform? view;

    [Authored] private CameraShowcaseProfile? viewProfile;

    [Authored(Required = true)] public string Id { get; private set; } = "";

    [Authored(Required = true)] public ConstructionRecord Record { get; private set; } = null!;

    [Authored] public ConstructionState DefaultState { get; private set; }

    /// <summary>One object for each part while it is unbuilt, and a last one for the finished construction.</summary>
    [Authored] public SceneObject[] VisualParts { get; private set; } = [];

    [Authored] public MeshRenderer[] Stages { get; private set; } = [];

    [Authored] public LevelZone? Zone { get; private set; }

    [Authored] public AuthoredEvent OnUnlocked { get; private set; } = new();

    [Authored] public AuthoredEvent OnStarted { get; private set; } = new();

    [Authored] public AuthoredEvent OnStageFilled { get; private set; } = new();

    [Authored] public AuthoredEvent OnStageCompleted { get; private set; } = new();

    [Authored] public AuthoredEvent OnCompleted { get; private set; } = new();

    [Authored] public List<ConstructionUpgradeEvent> UpgradeEvents { get; private set; } = [];

    public ConstructionEntity Entity { get; private set; } = null!;

    public Interaction Interaction { get; private set; } = null!;

    /// <summary>The indexes of the requirements whose delivery waits for the server.</summary>
    public HashSet<int> RequirementsInProgress { get; } = [];

    public void Construct(
        ConstructionRepository repository, ConstructionService service, ConstructionShowcase showcase, Interaction interaction, PlayerPlaceService place)
    {
        (_service, _showcase, Interaction, _place) = (service, showcase, interaction, place);
        Entity = repository.Get(new ConstructionId(Record.Id, Id)) ?? throw new ContentException($"The construction {Id} is unknown");
        if (Entity.State == ConstructionState.Default) Entity.Patch(new ConstructionPatch(DefaultState));
        // The level's paths are laid out before this component starts.
        ShowModel();
    }

    public void SetState(ConstructionState addState, ConstructionState removeState)
    {
        var state = addState | Entity.State & ~removeState;
        if (state != Entity.State) _service.SetState(Entity, state, IfAccepted(ShowStage));
    }

    [Callable]
    public void Unlock()
    {
        if (!Entity.Unlocked) _service.SetState(Entity, Entity.UnlockedState, IfAccepted(ShowUnlocked));
    }

    /// <summary>Delivers one requirement of the active part. It returns false if that isn't possible now, or if the server refuses.</summary>
    public async Task<bool> FillAsync(int requirementIndex, CancellationToken canceller)
    {
        if (Entity is not { Started: false, Constructed: false, ActivePart.Filled: false } || !RequirementsInProgress.Add(requirementIndex)) return false;

        try
        {
            return await _service.FillAsync(Entity, requirementIndex, canceller);
        }
        finally
        {
            RequirementsInProgress.Remove(requirementIndex);
        }
    }

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => Entity.OnStarted += OnStageStarted, () => Entity.OnStarted -= OnStageStarted);
        subscriptions.Add(() => Entity.OnStageCompleted += OnStageBuilt, () => Entity.OnStageCompleted -= OnStageBuilt);
        ShowStage();
        FollowTimer();
    }

    protected override void Destroying() => _followed?.OnCompleted -= CompleteStage;

    private Action<bool> IfAccepted(Action action) => accepted =>
    {
        if (accepted && this.IsAlive()) action();
    };

    private void ShowModel()
    {
        var shown = Entity.State == ConstructionState.Disabled ? -1 : Entity.Constructed ? VisualParts.Length - 1 : Entity.ActivePartIndex;
        for (var i = 0; i < VisualParts.Length; i++) VisualParts[i].SetActive(i == shown);
    }

    private void ShowStage()
    {
        ShowModel();
        Interaction.Object.SetActive(Entity is { Unlocked: true, Constructed: false });
    }

    private void ShowUnlocked()
    {
        ShowStage();
        OnUnlocked.Invoke();
    }

    private void FollowTimer()
    {
        _followed = Entity.Timer;
        if (_followed is { Completed: true }) CompleteStage();
        else _followed?.OnCompleted += CompleteStage;
    }

    private void OnStageStarted()
    {
        FollowTimer();
        OnStarted.Invoke();
        OnStageFilled.Invoke();
    }

    private void CompleteStage() => Retry.UntilDone(CompleteStageAsync, Lifetime).Forget();

    private async Task CompleteStageAsync(CancellationToken canceller)
    {
        if (Entity.Timer is not { Completed: true }) return;

        var wasUnlocked = Entity.Unlocked;
        var reply = new TaskCompletionSource<bool>();
        _service.Complete(Entity, reply.SetResult);
        if (!await reply.Task.WaitAsync(canceller)) throw new RpcException("The stage was not completed");
        if (!wasUnlocked && Entity.Unlocked) ShowUnlocked();
    }

    private void OnStageBuilt()
    {
        if (Entity.Constructed && view is not null) _showcase.ShowAsync(view, viewProfile, () => ShowBuiltAsync().Forget(), Lifetime).Forget();
        else ShowBuiltAsync().Forget();
    }

    private async Task ShowBuiltAsync()
    {
        ShowStage();
        // The task's panel follows this on the map too.
        OnStageCompleted.Invoke();
        // While the town is hidden, its paths can't be built anew, and nobody sees or hears what the other events start.
        if (!Object.ActiveInHierarchy) await _place.WaitForTown(Lifetime);
        if (Entity.Constructed) Navigation.Rebuild(Object.Scene!);
        UpgradeEvents.Find(upgrade => upgrade.Stage == Entity.ActivePartIndex)?.OnCompleted.Invoke();
        if (Entity.Constructed) OnCompleted.Invoke();
    }
}
