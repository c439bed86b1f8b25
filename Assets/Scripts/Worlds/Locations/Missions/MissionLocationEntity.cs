/*
 * Derives a mission's state from a single timer: none means idle, a running one started, a
 * finished one completed. Start sets it through Patch and raises OnStarted, the timer's completion
 * is passed on as OnCompleted, and Claim clears it and raises OnClaimed. Several interface members
 * return fixed values, as a mission has no level, energy cost or difficulty.
 */
using System;
using Tarnwick.Breadcrumbs;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Npcs;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Missions;

namespace Tarnwick;

/// <summary>A district's timed job for a worker. It is idle, then started, then completed, and idle again once it is claimed.</summary>
public sealed class MissionLocationEntity(MissionId id, string title, int duration, RewardDefinition rewardDefinition) : ILocationEntity
{
    public event Action? OnStarted;
    public event Action? OnCompleted;
    public event Action? OnClaimed;

    public ILocationId Id { get; } = id;
    public int Order => 0;
    public string Title => title;
    public string Description => "Mission Description";
    public LevelRecord? LevelRecord => null;
    public ItemContainer[] RequiredEnergy => [];
    public RewardDefinition RewardDefinition => rewardDefinition;

    /// <summary>The worker's slot while the mission runs.</summary>
    public int SlotIndex { get; private set; }

    public int Duration => duration;
    public int AlarmDuration => 0;
    public int SuggestedToolLevel => 0;
    public int SuggestedCombatPower => 0;
    public NpcStatScale NpcStatScale => NpcStatScale.Default;
    /// <summary>
    /// Stays true after completion, until the timer is cleared.
    /// </summary>
    public bool Started => Timer is not null;
    public bool Completed => Timer is { Completed: true };
    public bool Pending => false;
    public bool Destroyed => false;
    public bool EnoughEnergy => true;

    /// <summary>All missions share one id, so the badge is named after the district.</summary>
    public string BreadcrumbPath => $"{BreadcrumbService.CITY_LOCATION}.Mission-{Id.DistrictId}";

    public Timer? Timer
    {
        get;
        private set
        {
            // The handler leaves the old timer before it joins the new one, so a timer that was
            // replaced can't complete this mission.
            field?.OnCompleted -= OnTimerCompleted;
            field = value;
            field?.OnCompleted += OnTimerCompleted;
        }
    }

    public void Patch(MissionPatchRequest request)
    {
        // Unlike in the patches of heists and riots, null isn't "leave as it is": it makes the
        // mission idle. Patch itself raises no event.
        if (request.Timer != Timer) Timer = request.Timer;
        SlotIndex = request.SlotIndex;
    }

    public void Start(Timer timer, int slotIndex)
    {
        Patch(new MissionPatchRequest(timer, slotIndex));
        OnStarted.TryInvoke();
    }

    public void Claim()
    {
        // Cleared before the event, so that listeners already find the mission idle. SlotIndex
        // keeps its last value.
        Timer = null;
        OnClaimed.TryInvoke();
    }

    private void OnTimerCompleted() => OnCompleted.TryInvoke();
}
