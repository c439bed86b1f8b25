namespace Tarnwick.Server.Transport;

/// <summary>Addresses of the game server, and the headers it reads.</summary>
public static class Routes
{
    public const string Status = "/status";
    public const string SignInDevice = "/auth/device";
    public const string SignInPlatform = "/auth/platform";
    public const string Refresh = "/session/refresh";
    public const string Logout = "/session/logout";
    public const string Account = "/account";
    public const string Link = "/account/link";
    public const string Unlink = "/account/unlink";
    /// <summary>Followed by the procedure id.</summary>
    public const string Call = "/call/";
    public const string Notifications = "/notifications";
    public const string DeleteNotifications = "/notifications/delete";
    public const string Socket = "/socket";

    /// <summary>The same id with the same call gets the first answer again instead of acting twice.</summary>
    public const string RequestIdHeader = "X-Request-Id";
    /// <summary>Comes with the reply to a call. A reply with a smaller number than another one was made earlier.</summary>
    public const string ReplyNumberHeader = "X-Reply-Number";
    /// <summary>Sent with sign-in and refresh.</summary>
    public const string ServerKeyHeader = "X-Server-Key";
}
