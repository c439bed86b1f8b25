using System.Threading.Tasks;
using Corvane.Nimbrel.Utility.Responses;

namespace Corvane.Nimbrel.Authentication.Providers;

/// <summary>Knows everybody. The game server then knows the player by the device.</summary>
public sealed class MockAuthProvider : IAuthProvider
{
    public bool Supported => true;

    public bool Authenticated { get; private set; }

    public Task<Response> Authenticate()
    {
        Authenticated = true;
        return Task.FromResult(default(Response));
    }
}
