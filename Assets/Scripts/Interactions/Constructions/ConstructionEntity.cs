using System;
using System.Linq;
using Engine;
using Tarnwick.Server.Constructions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Interactions.Constructions;

[Flags]
public enum ConstructionState
{
    /// <summary>No state is known yet, so the level's default applies.</summary>
    Default = 0,
    Unlocked = 1,
    Locked = 2,
    Disabled = 4,
}

public readonly record struct ConstructionPatch(ConstructionState? State = null, ConstructionPayload.Part[]? Parts = null);

/// <summary>One building site. It outlives its level.</summary>
public sealed class ConstructionEntity
{
    public ConstructionEntity(ConstructionId id, string title, AssetReference sprite, ConstructionPart[] parts)
    {
        (Id, Title, Sprite, Parts) = (id, title, sprite, parts);
        foreach (var part in parts)
        {
            part.OnRequirementFill += index => OnRequirementFill.TryInvoke(index);
            part.OnRequirementFilled += index => OnRequirementFilled.TryInvoke(index);
        }
    }

    public event Action? OnStarted;
    public event Action? OnStateChanged;

    /// <summary>A stage is built, and its timer is still attached.</summary>
    public event Action? OnStageComplete;

    public event Action? OnStageCompleted;
    public event Action? OnCompleted;
    public event Action<int>? OnRequirementFill;
    public event Action<int>? OnRequirementFilled;

    public ConstructionId Id { get; }

    public string Title { get; }

    public string ProgressTitle => Title;

    public AssetReference Sprite { get; }

    public ConstructionPart[] Parts { get; }

    public ConstructionState State { get; private set; }

    /// <summary>The timer of the stage that is being built, or null.</summary>
    public Timer? Timer { get; private set; }

    /// <summary>The first part that isn't built, or the last one when all are.</summary>
    public int ActivePartIndex { get; private set; }

    public ConstructionPart? ActivePart => Parts.ElementAtOrDefault(ActivePartIndex);

    public bool Started => Timer is not null;

    public bool Constructed => Array.TrueForAll(Parts, static part => part.ConstructedAt != default);

    public bool Unlocked => (State & ConstructionState.Unlocked) != 0;

    /// <summary>The current state with the lock taken off.</summary>
    public ConstructionState UnlockedState => State & ~ConstructionState.Locked | ConstructionState.Unlocked;

    public void Patch(ConstructionPatch patch)
    {
        foreach (var (part, state) in Parts.Zip(patch.Parts ?? [])) part.Patch(state);
        var open = Array.FindIndex(Parts, part => part.ConstructedAt == default);
        ActivePartIndex = open < 0 ? Parts.Length - 1 : open;
        if (patch.State is null) return;

        State = patch.State.Value;
        OnStateChanged.TryInvoke();
    }

    public void ConstructStage(Timer timer)
    {
        Timer = timer;
        OnStarted.TryInvoke();
    }

    public void FinishStage()
    {
        OnStageComplete.TryInvoke();
        Timer = null;
        OnStageCompleted.TryInvoke();
        if (Constructed) OnCompleted.TryInvoke();
    }
}
