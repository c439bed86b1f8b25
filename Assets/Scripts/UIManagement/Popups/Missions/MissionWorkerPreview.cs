using System.Linq;
using Engine;

namespace Tarnwick.UIManagement.Popups.Missions;

/// <summary>The root of the scene that the mission popup shows.</summary>
public sealed class MissionWorkerPreview : Component
{
    /// <summary>One for each slot. The last one comes with the extra slot.</summary>
    [Authored(Required = true)] private MissionWorker[] workers = [];

    /// <param name="slots">The running mission of each slot, or null.</param>
    public void Show(MissionLocationEntity?[] slots, bool extraWorker)
    {
        foreach (var (worker, mission) in workers.Zip(slots)) worker.Pose(visible: extraWorker || worker != workers[^1], working: mission is not null);
    }
}

public sealed class MissionWorker : Component
{
    private const int IDLE_ANIMATION_COUNT = 2;

    private (bool Visible, bool Working)? _pose;

    [Authored(Required = true)] private SceneObject model = null!;
    [Authored(Required = true)] private Animator animator = null!;

    /// <summary>What he works on. It shows only while he works.</summary>
    [Authored(Required = true)] private SceneObject job = null!;

    public void Pose(bool visible, bool working)
    {
        if (_pose == (visible, working)) return;
        _pose = (visible, working);
        model.SetActive(visible);
        job.SetActive(visible && working);
        if (!visible) return;
        animator.SetBool("Working", working);
        // Each starts somewhere else in his clip, so that the crew doesn't move in step.
        animator.Play(working ? "Work" : "Idle", time: Rng.Range(0f, 1f));
    }

    [Callable]
    public void RandomizeIdleIndex() => animator.SetInteger("IdleIndex", Rng.Range(0, IDLE_ANIMATION_COUNT));
}
