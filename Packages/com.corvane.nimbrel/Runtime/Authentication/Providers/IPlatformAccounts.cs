using System.Threading.Tasks;

namespace Corvane.Nimbrel.Authentication.Providers;

/// <summary>The game accounts of the platform that the program runs on.</summary>
public interface IPlatformAccounts
{
    bool Supported { get; }

    /// <summary>Of the player who is signed in.</summary>
    string? UserId { get; }

    /// <summary>Called once, before anything else.</summary>
    void Activate(bool logDetails);

    /// <summary>Lets the player sign in.</summary>
    Task<PlatformSignInStatus> SignIn();

    /// <summary>A code by which the game server can ask the platform who the player is.</summary>
    Task<string?> RequestAccessCode();
}

public enum PlatformSignInStatus
{
    Success,
    InternalError,
    Canceled,
    NotSupported,
}

/// <summary>For platforms without game accounts.</summary>
public sealed class NoPlatformAccounts : IPlatformAccounts
{
    public bool Supported => false;

    public string? UserId => null;

    public void Activate(bool logDetails) { }

    public Task<PlatformSignInStatus> SignIn() => Task.FromResult(PlatformSignInStatus.NotSupported);

    public Task<string?> RequestAccessCode() => Task.FromResult<string?>(null);
}
