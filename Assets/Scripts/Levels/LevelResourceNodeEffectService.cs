/*
 * Compares the level of the player's tool with that of each resource node and tints the nodes that
 * are above it. It follows the player's equipment from the first spawn on, and through it the
 * upgrades of the current tool. Equipment changes, upgrades and the cutscenes that suppress the
 * tint all lead to UpdateTint, which goes through all nodes again.
 */
using System;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Levels;

/// <summary>Greys out the resource nodes that the player's tool is too weak for.</summary>
public sealed class LevelResourceNodeEffectService(LevelObjects levelObjects, CutsceneHandler cutsceneHandler, PlayerSpawner playerSpawner)
    : IInitialize, IDisposable
{
    private PawnEquipmentEntity? _equipment;
    private ToolItemEntity? _tool;

    public void Initialize()
    {
        cutsceneHandler.OnPlay += OnCutscene;
        cutsceneHandler.OnStop += OnCutscene;
        // A player who has spawned already would not raise the event for this service, so they are
        // followed at once.
        if (playerSpawner.Spawned) Follow(playerSpawner.Player);
        else playerSpawner.OnSpawned += Follow;
    }

    public void Dispose()
    {
        cutsceneHandler.OnPlay -= OnCutscene;
        cutsceneHandler.OnStop -= OnCutscene;
        playerSpawner.OnSpawned -= Follow;
        _equipment?.OnChanged -= OnEquipmentChanged;
        _tool?.OnUpgrade -= OnToolUpgraded;
    }

    private void Follow(Player player)
    {
        // One player is followed for good, so a later spawn must not subscribe to a second
        // equipment. Where nothing was subscribed, this does nothing.
        playerSpawner.OnSpawned -= Follow;
        _equipment = player.Pawn.Entity.Equipment;
        _equipment.OnChanged += OnEquipmentChanged;
        _equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool);
        SetTool(tool);
    }

    // A utility tool is only borrowed for a moment, so it doesn't change the tint.
    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change)
    {
        // A tool without sets gives null here, which is not true, so it counts. A change that
        // equips no tool keeps the last one.
        if (change.Equipped is ToolItemEntity tool && tool.Sets?.ContainsKey(EquipmentSetConstants.UTILITY) is not true) SetTool(tool);
    }

    private void SetTool(ToolItemEntity? tool)
    {
        // The old tool is let go before the field changes, or its upgrades would still update the
        // tint.
        _tool?.OnUpgrade -= OnToolUpgraded;
        _tool = tool;
        _tool?.OnUpgrade += OnToolUpgraded;
        UpdateTint(animate: false);
    }

    private void OnToolUpgraded(IEquipmentEntity tool) => UpdateTint(animate: true);

    private void OnCutscene(Cutscene cutscene)
    {
        if (cutscene.DisableResourceNodeTint) UpdateTint(animate: false);
    }

    private void UpdateTint(bool animate)
    {
        // Without a tool the level is 0. A tool of level 2 leaves a node of level 2 clear and
        // tints one of level 3.
        var (allowed, level) = (!cutsceneHandler.DisableResourceNodeTint, _tool?.Level ?? 0);
        foreach (var node in levelObjects.ResourceNodes)
            if (node.Effects is { SupportsTint: true } effects) effects.SetTint(allowed && level < node.Level, animate);
    }
}
