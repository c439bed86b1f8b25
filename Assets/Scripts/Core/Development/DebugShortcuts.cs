/*
 * Turns key presses into debug actions. Construct stores the dependencies, Starting fetches the
 * tools and builds two key tables, and Updating searches one of the two in each frame. Construct
 * has to run before Starting, and Starting before Updating, which reads _tools at once. While the
 * tools report ShortcutsDisabled, the tables are bypassed and two fixed shortcuts are checked
 * instead.
 */
using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Core;

/// <summary>The keys of the developer tools. Of those pressed in one frame the first in its table counts.</summary>
public sealed class DebugShortcuts : Component
{
    // Keys for the desktop's own shortcuts.
    private static readonly Key[] SpecialKeys = [Key.LeftCtrl, Key.RightCtrl, Key.LeftAlt, Key.RightAlt, Key.LeftMeta, Key.RightMeta];

    private AssetManager _assetManager = null!;
    private Container _container = null!;
    private DebugManager _tools = null!;
    private DebugScreens _screens = null!;
    private (Key Key, Action Action)[] _plain = [];
    private (Key Key, Action Action)[] _shifted = [];

    public void Construct(AssetManager assetManager, Container container)
    {
        _assetManager = assetManager;
        _container = container;
    }

    protected override void Starting()
    {
        var content = _assetManager.Content;
        _tools = _container.Get<DebugManager>();
        _screens = _container.Create<DebugScreens>();
        _shifted =
        [
            (Key.R, DebugManager.ResetProgress),
            (Key.Minus, () => _screens.OpenPopup(content.QuickAccessPopup)),
            (Key.Backquote, () => _tools.LoadLevel(content.QuickAccessLevel)),
            (Key.Digit1, () => _tools.LoadPreviousLevel(content.MainLevels)),
            (Key.Digit2, () => _tools.LoadNextLevel(content.MainLevels)),
            (Key.Digit3, () => _tools.LoadPreviousLevel(content.HeistLevels)),
            (Key.Digit4, () => _tools.LoadNextLevel(content.HeistLevels)),
            (Key.Digit5, () => _tools.LoadPreviousLevel(content.DebugLevels)),
            (Key.Digit6, () => _tools.LoadNextLevel(content.DebugLevels)),
        ];
        // Method groups such as _tools.RestartLevel bind to the object that the field holds now,
        // so _tools and _screens must be set before this table is built. The lambdas read the
        // fields when their key is pressed.
        _plain =
        [
            (Key.R, _tools.RestartLevel),
            (Key.Keypad0, _screens.ToggleDebug),
            (Key.Keypad1, _tools.ToggleSlowMotion),
            (Key.Keypad2, _tools.ToggleFastForward),
            (Key.F, _tools.ToggleFastForward),
            (Key.Keypad3, _tools.CompleteActiveObjective),
            (Key.Keypad4, _tools.KillNearbyEnemies),
            (Key.Keypad5, _tools.ToggleOneTapMode),
            (Key.Digit1, _screens.ToggleVehicleUpgrade),
            (Key.Digit2, () => _screens.ToggleGacha()),
            (Key.Digit3, () => _screens.Toggle("BattlePass")),
            (Key.Digit4, () => _screens.OpenOverGameplay("Sorry")),
            (Key.Digit5, () => _screens.Toggle("Workshop")),
            (Key.Digit6, () => _screens.Toggle("Settings", screen => ((SettingsScreen)screen).ShowMailbox())),
            (Key.Digit7, () => _screens.Toggle("CampaignShop")),
        ];
    }

    protected override void Updating()
    {
        var shift = Input.IsHeld(Key.LeftShift);
        // In this state Keypad0 closes the debug screen where the table would toggle it, and left
        // shift with R restarts the level where the table would reset progress. Both checks can
        // act in one frame, and a held Ctrl, Alt or Meta key doesn't stop them.
        if (_tools.ShortcutsDisabled)
        {
            if (Input.WasPressed(Key.Keypad0)) _screens.CloseDebug();
            if (shift && Input.WasPressed(Key.R)) _tools.RestartLevel();
            return;
        }
        // Left shift isn't among these keys because it picks the table. Digit1 alone toggles the
        // vehicle upgrade, with left shift it loads the previous main level, and with Ctrl held it
        // does neither.
        if (Array.Exists(SpecialKeys, Input.IsHeld)) return;
        foreach (var (key, action) in shift ? _shifted : _plain)
        {
            if (!Input.WasPressed(key)) continue;
            action();
            return;
        }
    }
}
