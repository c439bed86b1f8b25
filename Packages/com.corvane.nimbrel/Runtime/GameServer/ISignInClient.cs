using System.Collections.Generic;
using System.Threading.Tasks;

namespace Corvane.Nimbrel.GameServer;

/// <summary>The sign-in half of a game-server client. Both ways make the account when there is none yet.</summary>
public interface ISignInClient
{
    Task<IGameServerSession> SignInWithPlatform(string accessCode, IReadOnlyDictionary<string, string> sessionVariables);

    Task<IGameServerSession> SignInWithDevice(string deviceId, IReadOnlyDictionary<string, string> sessionVariables);
}
