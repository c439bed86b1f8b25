/*
 * Swaps the tool in the pawn's main hand as it enters and leaves utility zones and as its combat
 * focus changes. Enter lends the zone's tool and remembers the one it replaced, Leave takes the
 * lent tool back, and OnFocusChange chooses between the two while the pawn is in a zone.
 * Initialize must run before any of this happens, and Dispose ends it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.ResourceNodes;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Pawns;

/// <summary>Puts the tool of a utility zone into the pawn's hand while it stands inside, except while it hits something else.</summary>
public sealed class PawnUtilityZoneHandler(PawnEntity entity, PawnInteractor interactor, PawnCombat combat, Inventory inventory) : IInitialize, IDisposable
{
    private readonly List<UtilityZone> _zones = [];

    /// <summary>The tool that the first zone took out of the hand.</summary>
    public ToolItemEntity? UnequippedToolEntity { get; private set; }

    public bool Activated => _zones.Count > 0;

    private ToolItemEntity? HeldTool => entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool) ? tool : null;

    public void Initialize()
    {
        interactor.OnAdded += Enter;
        interactor.OnRemoved += Leave;
        combat.OnFocusChange += OnFocusChange;
    }

    public void Dispose()
    {
        interactor.OnAdded -= Enter;
        interactor.OnRemoved -= Leave;
        combat.OnFocusChange -= OnFocusChange;
    }

    private void Enter(IInteractable interactable)
    {
        if (interactable is not UtilityZone zone || _zones.Contains(zone)) return;
        _zones.Add(zone);
        // The zone is already listed by now, so it counts for Activated and OnFocusChange even if
        // the pawn doesn't own its tool.
        if (!inventory.Entity.Contains(zone.ToolEntity) || HeldTool == zone.ToolEntity) return;
        // If zone A replaces a sword with an axe and zone B then lends a pickaxe, the sword stays
        // remembered, because a value that is set isn't overwritten.
        UnequippedToolEntity ??= HeldTool;
        Hold(zone.ToolEntity);
    }

    private void Leave(IInteractable interactable)
    {
        if (interactable is not UtilityZone zone || !_zones.Remove(zone)) return;
        // Copied first, because leaving the last zone clears the property before the tool is put
        // back below.
        var remembered = UnequippedToolEntity;
        if (!Activated) UnequippedToolEntity = null;
        // After a change of focus the pawn may hold its own tool again, and then there is nothing
        // to take back.
        if (HeldTool != zone.ToolEntity) return;
        entity.Equipment.Remove(zone.ToolEntity);
        if (remembered is not null) entity.Equipment.Add(remembered);
    }

    private void OnFocusChange(ITarget? focus)
    {
        if (!Activated) return;
        // Activated ensures that the list isn't empty, so MaxBy finds a zone. Of equal priorities
        // the zone entered first wins.
        var lent = _zones.MaxBy(zone => zone.Priority)!.ToolEntity;
        // With no focus, or a resource node that requires the lent tool, the pawn holds that tool.
        // Facing another pawn, whose RequiredEquipment is null, it gets its own back.
        var needed = inventory.Entity.Contains(lent) && (focus is null || (focus is ResourceNode && focus.RequiredEquipment == lent));
        // If no tool was remembered, the hand stays as it is.
        if ((needed ? lent : UnequippedToolEntity) is { } tool) Hold(tool);
    }

    private void Hold(ToolItemEntity tool)
    {
        if (HeldTool != tool) entity.Equipment.Replace(PawnEquipmentSlot.MainHand, tool);
    }
}
