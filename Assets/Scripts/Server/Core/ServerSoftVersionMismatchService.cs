using System;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Core;

/// <summary>After every level that loads, tells a player whose version still works that there is a newer one.</summary>
public sealed class ServerSoftVersionMismatchService(
    ServerStatusService serverStatusService, ConfirmationPopup confirmationPopup, LevelManager levelManager) : IInitialize, IDisposable
{
    public static ConfirmationPopupOpenRequest Notice(Version client, Version server) => new(
        "Game Update Available",
        "A new update for the game is available.".Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE)
        + $"<br>Your version: {client}<br>Latest version: {server}",
        CancelButtonLabel: "Close", ShowCancelButton: true);

    public void Initialize() => levelManager.OnLoaded += OnLevelLoaded;

    public void Dispose() => levelManager.OnLoaded -= OnLevelLoaded;

    private void OnLevelLoaded(Level level)
    {
        var (own, latest) = (Plexora.appVersion, serverStatusService.ActiveServer.SoftVersion);
        // An exception would keep those who listen after this one from hearing of the level.
        if (!Version.TryParse(own, out var client) || !Version.TryParse(latest, out var server))
            Log.Error($"[ServerSoftVersionMismatchService] The versions \"{own}\" and \"{latest}\" can't be compared");
        else if (client < server) confirmationPopup.Open(Notice(client, server));
    }
}
