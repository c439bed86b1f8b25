/*
 * Keeps the shop button in step with the shop's lock and the satellite's connection, and opens the
 * shop screen on a click. Starting subscribes to both services and draws the present state, since
 * their events report only later changes; Destroying removes those handlers.
 */
using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Shop;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Opens the shop. The button is hidden until the shop is unlocked, and grey while the game is offline.</summary>
public sealed class ShopButton : CanvasComponent
{
    private const string ShopScreenId = "Shop";

    private ShopManager _shopManager = null!;
    private ISatellite _satellite = null!;
    private ScreenManager _screenManager = null!;

    [Authored(Required = true)] private DynamicButton button = null!;
    [Authored(Required = true)] private InfoPopup infoPopup = null!;
    [Authored(Required = true)] private SceneObject wifiObject = null!;

    public void Construct(ShopManager shopManager, ISatellite satellite, ScreenManager screenManager)
    {
        _shopManager = shopManager;
        _satellite = satellite;
        _screenManager = screenManager;
    }

    protected override void Starting()
    {
        button.OnClick.Add(OnClick);
        _shopManager.OnUnlocked += button.Show;
        _satellite.OnConnected += ShowConnection;
        _satellite.OnDisconnected += ShowConnection;
        ShowConnection();
        if (!_shopManager.Unlocked) button.HideInstant();
    }

    protected override void Destroying()
    {
        _shopManager.OnUnlocked -= button.Show;
        _satellite.OnConnected -= ShowConnection;
        _satellite.OnDisconnected -= ShowConnection;
    }

    private void ShowConnection()
    {
        // Handles connecting and disconnecting alike, because it reads the state instead of
        // relying on which event came.
        wifiObject.SetActive(!_satellite.Connected);
        button.SetType(_satellite.Connected ? ButtonType.Orange : ButtonType.Disabled);
    }

    private void OnClick()
    {
        // The click is judged by Available, whereas the look of the button follows Connected. A
        // player without access gets a message and no screen.
        if (!_satellite.Available) infoPopup.Show("Not available");
        else if (_screenManager.TryGet<UIScreen>(ShopScreenId, out _)) _screenManager.Open<UIScreen>(ShopScreenId, animate: true);
        else throw new InvalidOperationException("Shop Screen not loaded");
    }
}
