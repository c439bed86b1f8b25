/*
 * Turns screen and popup names into asset keys and opens what they stand for. Most of the toggles
 * share one pattern: if the screen is active, go back to the previous one, otherwise open it. A
 * name without a key leads to a warning and nothing else. The debug screen also switches the
 * shortcuts of DebugManager off while it is open.
 */
using System;
using System.Linq;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Gacha;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.CarUpgrade;
using Tarnwick.UIManagement.Screens.Gacha;

namespace Tarnwick.Core;

/// <summary>Opens screens and popups by name, past whatever usually leads to them.</summary>
internal sealed class DebugScreens(
    ILogger logger, AssetManager assetManager, ScreenManager screenManager, DebugManager debugManager, PlayerSpawner playerSpawner,
    GachaTransitionManager gacha)
{
    private const string DebugScreen = "Debug";
    private const string VehicleScreen = "CarUpgrade";

    public void Toggle(string screen, Action<UIScreen>? onOpen = null)
    {
        // Tries the cases in order: an unknown name warns, an active screen goes back, a loaded
        // one opens at once, and any other is loaded first and opened when that is done. Going
        // back doesn't call onOpen.
        if (!ViewKeys.TryGetScreen(assetManager, screen, out var key)) DebugManager.WarnOfMissing($"screen \"{screen}\"");
        else if (IsActive(screen)) GoBack();
        else if (screenManager.TryGet<UIScreen>(key, out _)) Open();
        else screenManager.Load<UIScreen>(key, _ => Open());

        void Open() => screenManager.Open<UIScreen>(key, animate: true, onOpen);
    }

    public void ToggleDebug() => Toggle(DebugScreen, screen =>
    {
        // Runs only when the screen opens, not when the toggle closes it; the handler below gives
        // the keys back.
        debugManager.ToggleShortcuts(false);
        // Not only its own way back closes it: a new level does too.
        screen.OnClose += () => debugManager.ToggleShortcuts(true);
    });

    public void CloseDebug()
    {
        // Without this check, going back would close whichever other screen is active.
        if (IsActive(DebugScreen)) GoBack();
    }

    /// <summary>Only once it was loaded, and only with a vehicle.</summary>
    public void ToggleVehicleUpgrade()
    {
        // The first vehicle among the player's equipment, or null when there is no player or no
        // vehicle.
        var vehicle = playerSpawner.Player?.Pawn.Entity.Equipment.Entities.OfType<VehicleItemEntity>().FirstOrDefault();
        // Comes before the test for a vehicle, so the screen can be closed even if the vehicle is
        // gone.
        if (IsActive(VehicleScreen)) GoBack();
        else if (vehicle is not null) CarUpgradeScreen.TryOpen(screenManager, vehicle);
    }

    public void ToggleGacha()
    {
        if (screenManager.Active is not GachaScreen screen) gacha.Open(GachaTransitionReturnType.Gameplay);
        else screen.OnClickBackButton();
    }

    public void OpenPopup(AssetKey? key)
    {
        // The popup belongs to the active screen. Without a key or an active screen nothing
        // happens.
        if (key is not null) screenManager.Active?.Popups.Open<UIPopup>(key, default);
    }

    public void OpenOverGameplay(string popup)
    {
        // Takes the gameplay screen if it is loaded, whether or not it is the active one. The
        // popup's name is looked up only after that.
        if (!screenManager.TryGet<GameplayScreen>(out var gameplay)) logger.Warning("Gameplay Screen not loaded");
        else if (FindPopup(popup) is { } key) gameplay.Popups.Open<UIPopup>(key, default);
    }

    private AssetKey? FindPopup(string popup)
    {
        // Warns about an unknown name itself, so the caller only has to skip null.
        if (ViewKeys.TryGetPopup(assetManager, popup, out var key)) return key;
        DebugManager.WarnOfMissing($"popup \"{popup}\"");
        return null;
    }

    /// <summary>
    /// An unknown name counts as not active, which lets callers ask without checking the name
    /// first.
    /// </summary>
    private bool IsActive(string screen) => ViewKeys.TryGetScreen(assetManager, screen, out var key) && screenManager.ActiveAssetKey == key;

    private void GoBack() => screenManager.OpenPrevious(animate: true);
}
