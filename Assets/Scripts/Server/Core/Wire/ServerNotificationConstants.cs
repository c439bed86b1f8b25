/*
 * Holds the codes and the subject by which listeners recognise a notification. They are compared
 * directly with what the server sends, so both sides have to agree on them.
 */
namespace Tarnwick.Server.Core;

public static class ServerNotificationConstants
{
    /// <summary>
    /// ServerNotificationService raises stored notifications only for codes 1 to 999 and 2000 to
    /// 9999.
    /// </summary>
    public static class Codes
    {
        public const int USER_BANNED = -8;
        public const int LETTER_UNREAD = 1000;
        public const int LETTER_READ = 1001;
        public const int LETTER_CLAIMED = 1002;
        public const int RIOT_STARTED = 2000;
        public const int RIOT_OVERDUE = 2001;
        public const int SERVER_RESTART = 9999;
    }

    public static class Keys
    {
        /// <summary>Subject of the notice that the account was opened elsewhere.</summary>
        public const string SINGLE_SOCKET = "single_socket";
    }
}
