namespace Corvane.Nimbrel.GameServer;

/// <summary>A player who is signed in to the game server.</summary>
public interface IGameServerSession
{
    string UserId { get; }

    string AuthToken { get; }

    string RefreshToken { get; }

    bool Expired { get; }

    /// <summary>The session can't be renewed any more.</summary>
    bool RefreshExpired { get; }
}
