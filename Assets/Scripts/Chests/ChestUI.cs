/*
 * Shows how the opening of a chest ended. The component listens to its chest from Starting to
 * Destroying: a reward plays a sound and sends one flyer for each item line, and a failure raises
 * a popup at the chest's place on the screen.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.Chests;

/// <summary>Flies a chest's reward to the counters and the bag, or says that the chest didn't open.</summary>
public sealed class ChestUI : Component
{
    private Chest _chest = null!;
    private UIFly _uiFly = null!;
    private UIManager _uiManager = null!;
    private UISoundController _sounds = null!;
    private InfoPopupFactory _infoPopups = null!;
    private CameraManager _camera = null!;

    public void Construct(Chest chest, UIFly uiFly, UIManager uiManager, UISoundController sounds, InfoPopupFactory infoPopups, CameraManager camera) =>
        (_chest, _uiFly, _uiManager, _sounds, _infoPopups, _camera) = (chest, uiFly, uiManager, sounds, infoPopups, camera);

    protected override void Starting()
    {
        _chest.OnOpen += Fly;
        _chest.OnOpenFailed += ShowFailure;
    }

    protected override void Destroying()
    {
        // Takes back both subscriptions, or the chest would go on calling a destroyed component.
        _chest.OnOpen -= Fly;
        _chest.OnOpenFailed -= ShowFailure;
    }

    /// <summary>
    /// The sort order is the only difference between flyers: equipment gets 2 and other items get
    /// 1. Both confirm themselves.
    /// </summary>
    private static UIFlySettings Settings(int sortOrder) =>
        new(containerSettings: new UIFlyContainerSettings(overrideSorting: true) { SortOrder = sortOrder }, autoConfirm: true);

    private void Fly(Reward reward)
    {
        _sounds.Gacha(Sounds.Gacha.ChestOpenSuccess);
        var bag = _uiManager.InventoryFlyPivot;
        foreach (var line in reward.Items)
        {
            // Equipment is sent to the bag's pivot by an explicit request, as a single piece with
            // its sprite and rarity. Other lines go as they are, with no target named here.
            if (line.Item is EquipmentItemEntity gear)
                _uiFly.Run(new UIFlyRequest(Transform, bag.Pivot, new UIFlyerEquipmentDto(gear.Sprite, gear.Rarity), 1, Settings(2).LandIn(bag)));
            else _uiFly.Run(new UIFlyItemDto(line, Transform, Settings(1)));
        }
    }

    /// <summary>
    /// The chest's world position is projected to the screen and its depth dropped, which leaves a
    /// flat position for the popup.
    /// </summary>
    private void ShowFailure() =>
        _infoPopups.CreateUI(new InfoPopupRequest("failed", _camera.WorldCamera.WorldToScreen(Transform.Position) with { Z = 0 }, Failed: true));
}
