/*
 * Animates the workers in the scene behind the workshop screen, one for each workspace. The screen
 * calls Setup once that scene is loaded, passing the workspace and its panel. From then on
 * workspace events lead to Pose, which derives station, position and animator flags from the
 * workspace, and a tap on an empty panel makes the worker point. Nothing about the job is stored
 * here apart from the reference to the workspace.
 */
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Screens.Workshop;

/// <summary>The root of the scene that the workshop screen shows behind its panels.</summary>
public sealed class WorkshopWorkerPreviews : Component
{
    /// <summary>One worker for each workspace, in their order.</summary>
    [Authored] public WorkshopWorkerPreviewUI[] WorkerPreviews { get; private set; } = [];
}

/// <summary>The animated worker of one workspace.</summary>
public sealed class WorkshopWorkerPreviewUI : Component
{
    private const int IDLE_ANIMATION_COUNT = 3;
    private const float StepDuration = 0.25f;

    private WorkshopWorkspaceEntity _workspace = null!;

    [Authored(Required = true)] private Animator animator = null!;
    [Authored(Required = true)] private SceneObject model = null!;
    [Authored(Required = true)] private SceneObject plankStation = null!;
    [Authored(Required = true)] private SceneObject steelStation = null!;
    [Authored(Required = true)] private SceneObject asphaltStation = null!;
    [Authored(Required = true)] private SceneObject universalStation = null!;
    [Authored] private Vector3 workingPosition;

    public void Setup(WorkshopWorkspaceEntity workspace, WorkshopWorkerPanelUI panel)
    {
        _workspace = workspace;
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => workspace.OnStarted += OnJobChanged, () => workspace.OnStarted -= OnJobChanged);
        subscriptions.Add(() => workspace.OnCompleted += OnJobChanged, () => workspace.OnCompleted -= OnJobChanged);
        subscriptions.Add(() => workspace.OnClaimed += Pose, () => workspace.OnClaimed -= Pose);
        subscriptions.Add(() => workspace.OnStateChanged += OnStateChanged, () => workspace.OnStateChanged -= OnStateChanged);
        subscriptions.Add(() => panel.OnEmptyClicked += Point, () => panel.OnEmptyClicked -= Point);
        // Events report changes only, so the present state has to be posed once by hand. A worker
        // that is already unlocked thus stands there without its entrance.
        Pose();
    }

    [Callable]
    public void RandomizeIdleIndex()
    {
        // A slightly different speed and idle index keep the workers from moving in step.
        animator.Speed = Rng.Range(0.95f, 1.05f);
        animator.SetInteger("IdleIndex", Rng.Range(0, IDLE_ANIMATION_COUNT));
    }

    private void Pose()
    {
        // A completed job no longer counts as work: the station disappears, the worker steps back
        // and the Claim flag is set instead.
        var working = _workspace is { Active: true, Completed: false };
        // The choice depends on the exact product name, so a renamed product falls back to the
        // universal station.
        var prop = !working ? null : _workspace.Recipe!.Product.Name switch
        {
            "Planks" => plankStation,
            "Steel" => steelStation,
            "Asphalt" => asphaltStation,
            _ => universalStation,
        };
        // Without work prop is null and matches none of the stations, which hides all four.
        foreach (var station in (SceneObject[])[plankStation, steelStation, asphaltStation, universalStation]) station.SetActive(station == prop);

        model.SetActive(_workspace.State == WorkshopWorkspaceState.Unlocked);
        // The step runs from wherever the model stands, to the working position or back to the
        // local origin.
        model.Transform.MoveLocalTo(working ? workingPosition : Vector3.Zero, StepDuration).Ease(Ease.OutBack).Unscaled();
        animator.SetBool("Working", working);
        animator.SetBool("Claim", _workspace.Completed);
        RandomizeIdleIndex();
    }

    private void OnJobChanged(WorkshopWorkspaceEntity workspace) => Pose();

    private void OnStateChanged()
    {
        // Pose changes the model's visibility, so the old value has to be read before it. The
        // entrance plays just when the model goes from hidden to shown.
        var wasShown = model.ActiveSelf;
        Pose();
        if (!wasShown && model.ActiveSelf) animator.SetTrigger("Appear");
    }

    private void Point()
    {
        // Picks a new idle variation before the pointing gesture is triggered.
        RandomizeIdleIndex();
        animator.SetTrigger("Point");
    }
}
