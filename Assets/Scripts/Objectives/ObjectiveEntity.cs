using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives;

// TODO: This holds only what objective rows and analytics read. The record, times and claiming are missing.
public sealed class ObjectiveEntity(AssetReference icon, int maxProgress)
{
    public event Action<ObjectiveEntity>? OnUpdate;
    public event Action<ObjectiveEntity>? OnCompleted;

    public string Id { get; init; } = "";
    public string Catalogue { get; init; } = "";
    public AssetReference Icon => icon;
    public int MaxProgress => maxProgress;
    public int Progress { get; private set; }
    public bool Completed { get; private set; }

    public void Update(int progress)
    {
        Progress = Math.Min(Progress + progress, MaxProgress);
        Completed &= Progress == MaxProgress;
        OnUpdate.TryInvoke(this);
    }

    public void Complete(DateTime completedAt)
    {
        (Progress, Completed) = (MaxProgress, true);
        OnCompleted.TryInvoke(this);
    }
}
