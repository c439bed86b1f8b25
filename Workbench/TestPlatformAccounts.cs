using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;

namespace Workbench;

/// <summary>Stands in for a platform's game accounts, so that tests and the gallery can sign in with one and link it.</summary>
public sealed class TestPlatformAccounts : IPlatformAccounts
{
    /// <summary>The result of the next sign-in.</summary>
    public PlatformSignInStatus Status { get; set; }

    /// <summary>Set this to false to see the game as it is on a desktop.</summary>
    public bool Supported { get; set; } = true;

    public string? UserId => "player-one";

    public void Activate(bool logDetails) { }

    public Task<PlatformSignInStatus> SignIn() => Task.FromResult(Status);

    public Task<string?> RequestAccessCode() => Task.FromResult(UserId);
}
