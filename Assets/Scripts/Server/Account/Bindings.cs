/*
 * Binds the account linking service for the session, and the user factory and repository for the
 * game, each at a numbered place.
 */
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Server.Account;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindAccount(Places session) => session.At(52).BindAll<AccountLinkingService>();
}

public sealed partial class GameInstaller
{
    partial void BindAccount(Places game)
    {
        game.At(48).Bind<UserFactory>();
        game.At(89).BindAll<UserRepository>();
    }
}
