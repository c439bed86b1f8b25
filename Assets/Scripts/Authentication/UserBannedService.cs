/*
 * Opens a confirmation popup whenever AuthManager reports that the user is banned, from Initialize
 * until Dispose.
 */
using System;
using Engine;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Authentication;

/// <summary>Tells a banned player why the server doesn't let them in.</summary>
public sealed class UserBannedService(AuthManager authManager, ConfirmationPopup confirmationPopup) : IInitialize, IDisposable
{
    /// <summary>
    /// Each read builds a new request, so callers can open the notice without sharing an instance.
    /// </summary>
    public static ConfirmationPopupOpenRequest Notice => new(
        "Account Banned", "Your account has been banned!".Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE),
        CancelButtonLabel: "Close", ShowCancelButton: true);

    /// <summary>
    /// Needs the matching Dispose, or AuthManager would keep this service alive and go on opening
    /// popups through it.
    /// </summary>
    public void Initialize() => authManager.OnUserBanned += OnUserBanned;

    public void Dispose() => authManager.OnUserBanned -= OnUserBanned;

    private void OnUserBanned() => confirmationPopup.Open(Notice);
}
