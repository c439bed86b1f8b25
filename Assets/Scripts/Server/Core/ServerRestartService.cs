/*
 * Waits for the restart notification, shows a progress bar for the announced number of seconds,
 * and then opens a popup with the server's message. Construct has to run before Starting, which
 * subscribes to the service that Construct stores. The first announcement sets _restartTimer, and
 * since nothing sets it back to null, later ones are ignored.
 */
using System;
using System.Text.Json;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Transport;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;
using TimerId = Corvane.Tickwell.Timers.TimerId;

namespace Tarnwick.Server.Core;

/// <summary>Counts down to a restart that the server has announced, then says that it has come. Once in a session.</summary>
public sealed class ServerRestartService : Component
{
    private Supervisor _supervisor = null!;
    private ConfirmationPopup _confirmationPopup = null!;
    private ServerNotificationService _notificationService = null!;
    private Timer? _restartTimer;

    [Authored(Required = true)] private SceneObject content = null!;
    [Authored(Required = true)] private TimerProgressBar timerProgressBar = null!;

    public static ConfirmationPopupOpenRequest Notice(string? message) => new(
        "Server Restarting",
        "The server is undergoing maintenance and will be restarting shortly. " + (message ?? "").Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE),
        ShowCloseButton: true);

    public void Construct(Supervisor supervisor, ConfirmationPopup confirmationPopup, ServerNotificationService notificationService)
    {
        _supervisor = supervisor;
        _confirmationPopup = confirmationPopup;
        _notificationService = notificationService;
    }

    protected override void Starting() => _notificationService.OnReceived += OnNotificationReceived;

    protected override void Destroying() => _notificationService.OnReceived -= OnNotificationReceived;

    private void OnNotificationReceived(ServerNotification notification)
    {
        if (notification.Code != ServerNotificationConstants.Codes.SERVER_RESTART || _restartTimer is not null) return;
        // The content is read before the countdown begins. If it can't be parsed, no timer has
        // been set, and a later announcement still counts.
        StartCountdown(JsonSerializer.Deserialize<RestartPayload>(notification.Content, WireJson.Options)).Forget();
    }

    private async Task StartCountdown(RestartPayload payload)
    {
        // A negative duration counts as zero: -5 gives a timer of 0 seconds, and the popup follows
        // without a countdown.
        var seconds = Math.Max(0, payload.Duration);
        // Set before the first await, so that a second announcement during the countdown finds the
        // field filled.
        timerProgressBar.Timer = _restartTimer = _supervisor.Create(new TimerId(nameof(ServerRestartService)), seconds);
        content.SetActive(true);
        await Tasks.Delay(seconds, Lifetime, scaled: false);
        content.SetActive(false);
        // The field keeps its reference to the disposed timer, as that is what marks the restart
        // as announced.
        _supervisor.Dispose(_restartTimer);
        _confirmationPopup.Open(Notice(payload.Message));
    }
}
