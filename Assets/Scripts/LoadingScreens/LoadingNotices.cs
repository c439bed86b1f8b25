using System;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.LoadingScreens;

/// <summary>Tells the player why there is no way in. Each notice goes by itself once the way is free.</summary>
public sealed class LoadingNotices(LoginService loginService, ServerStatusService serverStatusService, ConfirmationPopup confirmationPopup)
{
    private const string WARNING_COLOR_CODE = "#FFEA7D";

    public void Start()
    {
        serverStatusService.OnConnectionNotEstablished += OnConnectionNotEstablished;
        serverStatusService.OnLoaded += confirmationPopup.Close;
        loginService.OnOutdatedClient += OnOutdatedClient;
        loginService.OnReady += confirmationPopup.Close;
    }

    public void Stop()
    {
        serverStatusService.OnConnectionNotEstablished -= OnConnectionNotEstablished;
        serverStatusService.OnLoaded -= confirmationPopup.Close;
        loginService.OnOutdatedClient -= OnOutdatedClient;
        loginService.OnReady -= confirmationPopup.Close;
    }

    private void OnConnectionNotEstablished(Exception failure) => confirmationPopup.Open(new ConfirmationPopupOpenRequest(
        "Servers not available",
        $"Please exit the game and try again later.\n{failure.Message}".Color(WARNING_COLOR_CODE),
        CancelButtonLabel: "Exit"));

    private void OnOutdatedClient(VersionEventArgs versions) => confirmationPopup.Open(new ConfirmationPopupOpenRequest(
        "Game Update Required",
        $"{"A new update for the game is available.".Color(WARNING_COLOR_CODE)}<br>Your version: {versions.Client}. Latest version: {versions.Server}."));
}
