/*
 * Binds the sign-in services in the root, with a PlayGamesAuthProvider behind IAuthProvider, the
 * type that AccountLinkingService insists on.
 */
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using Tarnwick.Authentication;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindAuthentication(Places root)
    {
        root.At(7).BindAll<AuthManager>();
        root.At(10).BindAll<UserBannedService>();
        root.At(23).Bind<IAuthProvider>().Given(new PlayGamesAuthProvider(new NoPlatformAccounts()));
    }
}
