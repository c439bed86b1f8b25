/*
 * Gives the tests a session for one fixed player, with both expiry flags chosen by the caller.
 */
using Corvane.Nimbrel.GameServer;

namespace Packages.Tests.Nimbrel;

internal sealed record CloudSession(bool Expired, bool RefreshExpired) : IGameServerSession
{
    public static readonly CloudSession Valid = new(false, false);

    public string UserId => "player";

    public string AuthToken => "";

    public string RefreshToken => "";
}
