/*
 * Turns events of the login and server status services into notices in the shared confirmation
 * popup. Start subscribes and Stop removes the same five handlers, so the two have to stay in step
 * and be called in pairs; a second Start alone would double each notice. A failure calls Show,
 * which remembers the notice, and a success calls Withdraw, which uses that memory to recognise
 * it.
 */
using System;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.LoadingScreens;

/// <summary>Tells the player why there is no way in. Each notice goes by itself once the way is free.</summary>
public sealed class LoadingNotices(LoginService loginService, ServerStatusService serverStatusService, ConfirmationPopup confirmationPopup)
{
    private ConfirmationPopupOpenRequest? _shown;

    public void Start()
    {
        serverStatusService.OnConnectionNotEstablished += OnConnectionNotEstablished;
        serverStatusService.OnLoaded += Withdraw;
        loginService.OnOutdatedClient += OnOutdatedClient;
        // A version that can't be read is told to the player in the same words as a lost
        // connection.
        loginService.OnUnreadableVersion += OnConnectionNotEstablished;
        loginService.OnReady += Withdraw;
    }

    public void Stop()
    {
        serverStatusService.OnConnectionNotEstablished -= OnConnectionNotEstablished;
        serverStatusService.OnLoaded -= Withdraw;
        loginService.OnOutdatedClient -= OnOutdatedClient;
        loginService.OnUnreadableVersion -= OnConnectionNotEstablished;
        loginService.OnReady -= Withdraw;
    }

    private void Show(ConfirmationPopupOpenRequest notice)
    {
        _shown = notice;
        confirmationPopup.Open(notice);
    }

    /// <summary>What others have to say, such as a ban, stays.</summary>
    private void Withdraw()
    {
        // The popup is shared, so it is closed only while its context is the notice last opened
        // from here.
        if (confirmationPopup.Context == _shown) confirmationPopup.Close();
    }

    private void OnConnectionNotEstablished(Exception failure) => Show(new ConfirmationPopupOpenRequest(
        "Servers not available",
        $"Please exit the game and try again later.\n{failure.Message}".Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE),
        CancelButtonLabel: "Exit"));

    private void OnOutdatedClient(VersionEventArgs versions) => Show(new ConfirmationPopupOpenRequest(
        "Game Update Required",
        "A new update for the game is available.".Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE)
        + $"<br>Your version: {versions.Client}. Latest version: {versions.Server}."));
}
