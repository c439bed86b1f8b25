using System;
using System.Threading.Tasks;
using Corvane.Nimbrel.Utility.Responses;
using Engine;

namespace Corvane.Nimbrel.Authentication.Providers;

/// <summary>Knows the player by the platform's game account, and holds the code that proves it to the game server.</summary>
public sealed class PlayGamesAuthProvider : IAuthProvider
{
#if DEBUG
    private const bool LogsDetails = true;
#else
    private const bool LogsDetails = false;
#endif

    private readonly IPlatformAccounts _accounts;

    public PlayGamesAuthProvider(IPlatformAccounts accounts)
    {
        _accounts = accounts;
        accounts.Activate(LogsDetails);
    }

    /// <summary>Stays from the last success until the next.</summary>
    public string? Token { get; private set; }

    public string? UserId { get; private set; }

    public bool Supported => _accounts.Supported;

    public bool Authenticated => !string.IsNullOrEmpty(Token);

    public async Task<Response> Authenticate()
    {
        var status = await _accounts.SignIn();
        if (status != PlatformSignInStatus.Success) return Fail($"Authentication failed with status: {status}");
        var code = await _accounts.RequestAccessCode();
        if (string.IsNullOrEmpty(code)) return Fail("Failed to retrieve token");
        Token = code;
        UserId = _accounts.UserId;
        return default;
    }

    private static Response Fail(string text)
    {
        Log.Error(text);
        return new Response(new InvalidOperationException(text));
    }
}
