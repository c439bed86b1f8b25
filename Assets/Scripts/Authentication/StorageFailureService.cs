using System;
using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Authentication;

/// <summary>Tells the player when the server can't save the game, for example because the disk is full.</summary>
public sealed class StorageFailureService(AuthManager authManager, ConfirmationPopup confirmationPopup) : IInitialize, IDisposable
{
    private const float ReminderSeconds = 60;

    private double _quietUntil;

    public void Initialize() => authManager.OnStorageFailed += OnStorageFailed;

    public void Dispose() => authManager.OnStorageFailed -= OnStorageFailed;

    private void OnStorageFailed(string advice)
    {
        // During a session, failed calls are retried in the background and must not reopen the message each time.
        if (authManager.Session is not null && Time.RealNow < _quietUntil) return;
        _quietUntil = Time.RealNow + ReminderSeconds;
        confirmationPopup.Open(new ConfirmationPopupOpenRequest("Saving Failed", advice, CancelButtonLabel: "Close", ShowCancelButton: true));
    }
}
