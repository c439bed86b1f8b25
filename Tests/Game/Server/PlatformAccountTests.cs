/*
 * Tests linking a guest account to a fake platform account. The constructor waits until the
 * running game is ready to sign in, then builds its own provider, auth manager, guest system and
 * linking service, which the tests drive directly. The device sign-in has to come first, because
 * the guest system is made from the client and session it yields.
 */
using System;
using Corvane.Nimbrel.Authentication.Providers;
using Tarnwick.Authentication;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Backend.Network;

namespace Tarnwick.Tests.Server;

/// <summary>On a platform that has game accounts.</summary>
public sealed class PlatformAccountTests : PlayTest
{
    private readonly TestPlatformAccounts _accounts = new();
    private readonly PlayGamesAuthProvider _provider;
    private readonly AuthManager _auth;
    private readonly BackendCoreSystem _guest;
    private readonly AccountLinkingService _linking;

    public PlatformAccountTests()
    {
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        var status = Container("Root")!.Get<ServerStatusService>();
        _provider = new PlayGamesAuthProvider(_accounts);
        _auth = new AuthManager(new PlexoraLogger(), _provider, status);
        Wait(_auth.AuthenticateDeviceAsync(default));
        _guest = new BackendCoreSystem(_auth.Client!, _auth.Session!, new ServerProbe(5, 4));
        Wait(_guest.InitializeAsync(default));
        _linking = new AccountLinkingService(_provider, _auth, _guest, status);
    }

    [Fact]
    public void AfterACancelledSignInTheTokenOfThePlayerBeforeOpensAndLinksNothing()
    {
        // Leaves the provider with a first player's token, so that the cancelled sign-in below has
        // something it could wrongly fall back on.
        Wait(_provider.Authenticate());
        _accounts.Status = PlatformSignInStatus.Canceled;
        Assert.Throws<InvalidOperationException>(() => Wait(_auth.Login(default)));
        Assert.Throws<InvalidOperationException>(() => Wait(_linking.LinkAsync(default)));
        Wait(_guest.RefreshAccountAsync(default));
        Assert.Equal((_guest.User.Id, false, false), (_auth.Session!.UserId, _guest.User.Linked(), _auth.ProviderAuth));
        TakeErrors();
    }

    [Fact]
    public void ALinkedAccountIsFoundAgainWhenTheStoredSessionHasRunOut()
    {
        // With the server's clock two hours behind, the session Restore gets has already run out
        // by the game's clock.
        Server.Running.Clock.Advance(TimeSpan.FromHours(-2));
        Wait(_auth.Restore(default));
        Assert.True(_auth.Session!.Expired);
        Wait(_linking.LinkAsync(default));
        Wait(_guest.RefreshAccountAsync(default));
        Assert.Empty(_guest.Devices);

        // No device is left on the account, so only the linked platform account can lead back to
        // the same user id.
        Wait(_auth.Restore(default));
        Assert.Equal(_guest.User.Id, _auth.Session!.UserId);
    }
}
