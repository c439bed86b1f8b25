/*
 * Follows the network monitor and shows a pulsing sign as soon as the connection goes, then a
 * panel with an exit button after 30 seconds offline. Starting builds the two fades and
 * subscribes; after that OnConnectivityChanged decides what shows.
 */
using System.Numerics;
using Engine;
using Tarnwick.Server.Backend.Network;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Says that the connection is lost: by a sign at once, by a panel with a way out when it stays lost.</summary>
public sealed class NetworkConnectionPopup : CanvasComponent
{
    private const float PanelDelay = 30;
    private NetworkMonitor _networkMonitor = null!;
    private GroupFade _sign = null!;
    private GroupFade _panel = null!;
    private Tween? _pulse;
    private Tween? _delayedPanel;

    /// <summary>Holds the icon.</summary>
    [Authored(Required = true)] private CanvasGroup background = null!;

    [Authored(Required = true)] private CanvasGroup panelCanvasGroup = null!;
    [Authored(Required = true)] private Transform iconTransform = null!;
    [Authored(Required = true)] private Button exitButton = null!;
    [Authored] private float fadeDuration = 0.4f;

    public void Construct(NetworkMonitor networkMonitor) => _networkMonitor = networkMonitor;

    protected override void Starting()
    {
        _sign = new GroupFade(background);
        _panel = new GroupFade(panelCanvasGroup);
        _networkMonitor.OnConnectivityChange += OnConnectivityChanged;
        // The monitor reports only changes, so a game that starts offline is handled here, with
        // the panel at once instead of after the delay.
        if (_networkMonitor.Online) return;
        ShowIcon();
        ShowPanel();
    }

    protected override void Destroying() => _networkMonitor.OnConnectivityChange -= OnConnectivityChanged;

    private void OnConnectivityChanged(bool online)
    {
        // Stops the countdown on each change: a connection that returns after 29 seconds never
        // brings up the panel.
        _delayedPanel?.Kill();
        if (online)
        {
            Hide();
            return;
        }
        ShowIcon();
        _delayedPanel = Tweens.Later(PanelDelay, ShowPanel).Unscaled().For(this);
    }

    private void ShowIcon()
    {
        _sign.Set(true);
        // Ends the earlier loop first, so that two tweens don't scale the same icon.
        _pulse?.Kill();
        _pulse = iconTransform.ScaleTo(0.9f, 1).From(Vector3.One).Ease(Ease.InOutQuad).Loop(kind: LoopKind.Yoyo).Unscaled();
    }

    private void ShowPanel()
    {
        // Hide removes this handler again, so the two calls belong together.
        exitButton.OnClick.Add(App.Quit);
        _panel.ShowAnew(fadeDuration, Ease.OutQuart);
    }

    private void Hide()
    {
        exitButton.OnClick.Remove(App.Quit);
        _pulse?.Kill();
        _sign.Hide(fadeDuration, Ease.OutQuart);
        _panel.Hide(fadeDuration, Ease.OutQuart);
    }
}
