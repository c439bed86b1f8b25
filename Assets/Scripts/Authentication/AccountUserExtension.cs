using Tarnwick.Server.Transport;

namespace Tarnwick.Authentication;

public static class AccountUserExtension
{
    /// <summary>The player can also get at this account by a platform's game account.</summary>
    public static bool Linked(this AccountUser user) => !string.IsNullOrEmpty(user.GoogleId) || !string.IsNullOrEmpty(user.GameCenterId);
}
