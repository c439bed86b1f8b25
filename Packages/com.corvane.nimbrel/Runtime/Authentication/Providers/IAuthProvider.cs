using System.Threading.Tasks;
using Corvane.Nimbrel.Utility.Responses;

namespace Corvane.Nimbrel.Authentication.Providers;

/// <summary>Somebody who knows the player.</summary>
public interface IAuthProvider
{
    /// <summary>Works on this machine.</summary>
    bool Supported { get; }

    bool Authenticated { get; }

    Task<Response> Authenticate();
}
