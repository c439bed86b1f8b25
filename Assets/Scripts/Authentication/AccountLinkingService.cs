/*
 * Moves an account between sign-in by device and sign-in by the platform, on the session that
 * accountSystem holds. Both directions add the new way in before they remove the old one, so a
 * failure between the steps leaves the account reachable. The ProviderAuth flag follows the
 * server's answer, since AuthManager.Restore picks the kind of sign-in by it.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend;

namespace Tarnwick.Authentication;

/// <summary>Ties a guest's account to the platform's game account, so that it can be found again on any device.</summary>
public sealed class AccountLinkingService(
    IAuthProvider authProvider, AuthManager authManager, BackendCoreSystem accountSystem, ServerStatusService serverStatusService)
{
    /// <summary>From then on the player signs in by the platform, and no longer by a device.</summary>
    public async Task LinkAsync(CancellationToken canceller)
    {
        var provider = await AuthenticateAsync(canceller);
        var googleId = accountSystem.User.GoogleId;
        if (!string.IsNullOrEmpty(googleId) || googleId == provider.UserId)
            throw new InvalidOperationException($"The account is already linked to a Google account: {googleId}");
        await accountSystem.Client.LinkPlatform(accountSystem.Session, provider.Token, canceller);
        authManager.ProviderAuth = true;
        // Comes last: if it fails, the platform is already linked and ProviderAuth already points
        // to it.
        await UnlinkDevices(canceller);
    }

    public async Task UnlinkAsync(CancellationToken canceller)
    {
        await accountSystem.Client.LinkDevice(accountSystem.Session, serverStatusService.DeviceId, canceller);
        var provider = await AuthenticateAsync(canceller);
        await accountSystem.Client.UnlinkPlatform(accountSystem.Session, provider.Token, canceller);
        authManager.ProviderAuth = false;
    }

    public async Task UnlinkDevices(CancellationToken canceller)
    {
        // Devices are unlinked one after another, and the first failure leaves the remaining ones
        // linked.
        foreach (var device in accountSystem.Devices)
            await accountSystem.Client.UnlinkDevice(accountSystem.Session, device.Id, canceller);
    }

    private async Task<PlayGamesAuthProvider> AuthenticateAsync(CancellationToken canceller)
    {
        // Linking needs the token of this very provider type, so any other IAuthProvider is
        // refused. A failed sign-in is thrown, so callers only get a provider that has signed in.
        if (authProvider is not PlayGamesAuthProvider provider) throw new InvalidOperationException("Authorization provider not found.");
        var authentication = await provider.Authenticate().Attach(canceller);
        return authentication.Failed ? throw authentication.Exception : provider;
    }
}
