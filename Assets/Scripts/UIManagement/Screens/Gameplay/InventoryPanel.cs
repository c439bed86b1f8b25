/*
 * Follows the chain from player to equipment to tool and moves its subscriptions whenever a link
 * changes. Follow switches to a newly spawned player, BindTool to the tool now in the main hand,
 * and ShowTool draws the icon and level, also after an upgrade. The handlers are held only while
 * the panel is enabled, so Enabling reads the present state afresh.
 */
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Shows the tool in the player's main hand, and its level, on the inventory button.</summary>
public sealed class InventoryPanel : CanvasComponent
{
    private PlayerSpawner _playerSpawner = null!;
    private PlayerBooster? _booster;
    private ToolItemEntity? _toolEntity;

    [Authored(Required = true)] private LoadableImage iconLoadableImage = null!;
    [Authored(Required = true)] private AssetReference defaultSprite;
    [Authored(Required = true)] private Label title = null!;

    /// <summary>These effects play while the player owns the permanent booster.</summary>
    [Authored] private ParticleSystem[] lightningFxs = [];

    public PawnEquipmentEntity? EquipmentEntity { get; private set; }

    public void Construct(PlayerSpawner playerSpawner) => _playerSpawner = playerSpawner;

    protected override void Enabling()
    {
        _playerSpawner.OnSpawned += Follow;
        // With no player spawned, null leads to the default icon and LVL 0.
        Follow(_playerSpawner.Spawned ? _playerSpawner.Player : null);
    }

    protected override void Disabling()
    {
        _playerSpawner.OnSpawned -= Follow;
        Unsubscribe();
    }

    private void Follow(Player? player)
    {
        // Must come before the fields are replaced, because the old player's objects can't be
        // reached through them afterwards.
        Unsubscribe();
        (EquipmentEntity, _booster) = (player?.Pawn.Entity.Equipment, player?.Booster);
        EquipmentEntity?.OnChanged += OnEquipmentChanged;
        _booster?.OnActivatePermanent += PlayLightning;
        // A booster that is already permanent won't raise the event for this player again, so its
        // effects are started here.
        if (_booster is { Permanent: true }) PlayLightning();
        BindTool();
    }

    private void Unsubscribe()
    {
        EquipmentEntity?.OnChanged -= OnEquipmentChanged;
        _booster?.OnActivatePermanent -= PlayLightning;
        _toolEntity?.OnUpgrade -= ShowTool;
    }

    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change)
    {
        // Checks both sides of the change, so that taking a tool away without a replacement also
        // redraws the button.
        if (change.Equipped is ToolItemEntity || change.Unequipped is ToolItemEntity) BindTool();
    }

    private void BindTool()
    {
        _toolEntity?.OnUpgrade -= ShowTool;
        // Reads the slot itself instead of the change, since a tool may have moved in or out of
        // another slot.
        _toolEntity = EquipmentEntity is not null && EquipmentEntity.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool) ? tool : null;
        _toolEntity?.OnUpgrade += ShowTool;
        ShowTool(_toolEntity);
    }

    private void ShowTool(IEquipmentEntity? tool)
    {
        iconLoadableImage.SetSprite(tool?.Sprite ?? defaultSprite);
        title.Text = $"LVL {tool?.Level ?? 0}";
    }

    private void PlayLightning()
    {
        foreach (var effect in lightningFxs) effect.Play();
    }
}
