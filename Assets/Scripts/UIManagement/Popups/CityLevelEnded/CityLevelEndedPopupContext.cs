using System;
using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.UIManagement.Popups.CityLevelEnded;

/// <param name="LeaveDelay">The seconds between the start of the loot's flight and the exit.</param>
public readonly record struct CityLevelEndedPopupContext(ILocationId? LocationId, ItemContainer[] CollectedItems, string Title, float LeaveDelay)
    : IPopupContext
{
    public IReadOnlyList<ObjectiveEntity> ObjectiveEntities { get; init; } = [];
    public bool Busted { get; init; }
    /// <summary>The time ran out. A player who has fallen wasn't too slow.</summary>
    public bool TooLate { get; init; }

    public bool ObjectivesCompleted { get; init; }

    /// <summary>A player who had less is told so after a failure.</summary>
    public int SuggestedCombatPower { get; init; }

    /// <summary>The server will grant the bonus if the player has it. Riots and rushes have none.</summary>
    public bool BonusAvailable { get; init; }

    /// <summary>The panels slide over from their places in the trunk instead of fading in.</summary>
    public bool PlaySlideDownAnimation { get; init; }

    /// <summary>The resource panel bounces when its state changes.</summary>
    public bool AnimateResourcePanel { get; init; }

    /// <summary>Without it, the claim calls no server.</summary>
    public CityLevelService? LevelService { get; init; }

    public Action? OnClickExit { get; init; }

    public bool Succeeded => ObjectivesCompleted && !Busted;
}
