using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.Objectives;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives;

/// <summary>A member that is null leaves the entity's field unchanged.</summary>
public readonly record struct ObjectivePatchRequest(int? Progress = null, DateTime? CompletedAt = null, DateTime? ClaimedAt = null);

/// <summary>One objective, as far as the server has confirmed it. Change it through the <see cref="ObjectiveService"/>.</summary>
public sealed class ObjectiveEntity(AssetReference icon, int maxProgress) : IDisposable
{
    public event Action<ObjectiveEntity>? OnUpdate;
    public event Action<ObjectiveEntity>? OnCompleted;
    public event Action<ObjectiveEntity>? OnClaimed;

    /// <summary>The id of the level that the objective belongs to.</summary>
    public string Collection { get; init; } = "";

    public string Catalogue { get; init; } = "";
    public string Id { get; init; } = "";
    public int IndexInCatalogue { get; init; }

    /// <summary>One of the constants of <see cref="ObjectiveType"/>.</summary>
    public string Type { get; init; } = "";

    public int Progress { get; private set; }
    public int MaxProgress => maxProgress;
    public DateTime CompletedAt { get; private set; }
    public DateTime ClaimedAt { get; private set; }
    public IObjectiveRequirementsPayload? Requirements { get; init; }
    public Reward Reward { get; init; } = new([]);
    public string Title { get; init; } = "";
    public AssetReference Icon => icon;

    /// <summary>The district that the record names, or an empty text.</summary>
    public string District { get; init; } = "";

    /// <summary>Whether the map leads there.</summary>
    public bool OnMap => Type is ObjectiveType.DISTRICT or ObjectiveType.HEIST || District != "";

    /// <summary>Whether the list of raids leads there. Any other level to visit has a district.</summary>
    public bool IsRaid => Type is ObjectiveType.VISIT_LEVEL && !OnMap;

    /// <summary>Whether it is done among the player's gear.</summary>
    public bool InInventory => Type is ObjectiveType.CHANGE_EQUIPMENT or ObjectiveType.REACH_POWER;

    /// <summary>The caption below the icon.</summary>
    public string IconDescription { get; init; } = "";

    public bool Completed => CompletedAt != default;
    public bool Claimed => ClaimedAt != default;

    /// <summary>Adds to the progress. The amount may be negative.</summary>
    public void Update(int progress)
    {
        Progress = Math.Min(Progress + progress, MaxProgress);
        if (Progress < MaxProgress) CompletedAt = default;
        OnUpdate.TryInvoke(this);
    }

    public void Complete(DateTime at)
    {
        (Progress, CompletedAt) = (MaxProgress, at);
        OnCompleted.TryInvoke(this);
    }

    public void Claim(DateTime at)
    {
        ClaimedAt = at;
        OnClaimed.TryInvoke(this);
    }

    public void Reset()
    {
        (Progress, CompletedAt, ClaimedAt) = (0, default, default);
        OnUpdate.TryInvoke(this);
    }

    /// <summary>Raises no event.</summary>
    public void Patch(ObjectivePatchRequest request) =>
        (Progress, CompletedAt, ClaimedAt) = (request.Progress ?? Progress, request.CompletedAt ?? CompletedAt, request.ClaimedAt ?? ClaimedAt);

    public void Dispose() => OnUpdate = OnCompleted = OnClaimed = null;
}
