/*
 * Tests how a provider's authentication leads to a game server session. The test class plays both
 * the platform accounts, which hand out a status and an access code, and the sign-in client, which
 * records how it was asked. A provider has to authenticate first; the login then signs in by
 * platform code or by device, depending on the provider. Status, code and refusal are fields that
 * a test sets before the step they should affect.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication;
using Corvane.Nimbrel.Authentication.Providers;
using Corvane.Nimbrel.GameServer;
using Engine.Tests;

namespace Packages.Tests.Nimbrel;

public sealed class SignInTests : EngineTest, ISignInClient, IPlatformAccounts
{
    private readonly List<string> _signIns = [];
    /// <summary>
    /// Left at its default, this must count as success: the test of the earlier code authenticates
    /// once before it sets any status.
    /// </summary>
    private PlatformSignInStatus _status;
    private string? _code = "code";
    private Exception? _refusal;

    /// <summary>
    /// The last value is the recorded sign-in, empty when none may happen. A success with an empty
    /// code counts as a failure too.
    /// </summary>
    [Theory]
    [InlineData(PlatformSignInStatus.Success, "code", "", "platform code")]
    [InlineData(PlatformSignInStatus.Canceled, "code", "Authentication failed with status: Canceled", "")]
    [InlineData(PlatformSignInStatus.Success, "", "Failed to retrieve token", "")]
    public async Task ThePlatformsCodeSignsIn(PlatformSignInStatus status, string code, string problem, string signIn)
    {
        (_status, _code) = (status, code);
        var provider = new PlayGamesAuthProvider(this);
        Assert.Equal(problem, (await provider.Authenticate()).Exception?.Message ?? "");
        var login = await Login(provider);
        Assert.Equal(signIn, string.Join(", ", _signIns));
        Assert.Equal(signIn.Length == 0, login.Failed);
        // A failed case logs twice, once for the authentication and once for the login that
        // follows it.
        Assert.Equal(signIn.Length == 0 ? 2 : 0, TakeErrors().Count);
    }

    [Fact]
    public async Task AFailedSignInKeepsTheEarlierCode()
    {
        var provider = new PlayGamesAuthProvider(this);
        await provider.Authenticate();
        _status = PlatformSignInStatus.InternalError;
        Assert.True((await provider.Authenticate()).Failed);
        // The second attempt failed, yet token and user are still those of the first.
        Assert.Equal(("code", "player"), (provider.Token, provider.UserId));
        TakeErrors();
    }

    [Fact]
    public async Task OtherProvidersSignInByDevice()
    {
        var provider = new MockAuthProvider();
        // Without a prior Authenticate the login fails before it reaches the client, hence the
        // empty list of sign-ins.
        Assert.Equal("Authentication failed: The user is not authenticated.", (await Login(provider)).Exception?.Message);
        Assert.Empty(_signIns);
        await provider.Authenticate();
        Assert.Same(CloudSession.Valid, (await Login(provider)).Payload);
        Assert.Equal(["device phone"], _signIns);

        _refusal = new TimeoutException();
        // The client's exception comes back as the same object inside the response and is not
        // thrown at the caller. The two errors are this one and the unauthenticated login above.
        Assert.Same(_refusal, (await Login(provider)).Exception);
        Assert.Equal(2, TakeErrors().Count);
    }

    bool IPlatformAccounts.Supported => true;

    string? IPlatformAccounts.UserId => "player";

    void IPlatformAccounts.Activate(bool logDetails) { }

    Task<PlatformSignInStatus> IPlatformAccounts.SignIn() => Task.FromResult(_status);

    Task<string?> IPlatformAccounts.RequestAccessCode() => Task.FromResult(_code);

    Task<IGameServerSession> ISignInClient.SignInWithPlatform(string accessCode, IReadOnlyDictionary<string, string> variables) =>
        SignIn("platform " + accessCode);

    Task<IGameServerSession> ISignInClient.SignInWithDevice(string deviceId, IReadOnlyDictionary<string, string> variables) =>
        SignIn("device " + deviceId);

    private Task<Corvane.Nimbrel.Utility.Responses.Response<IGameServerSession>> Login(IAuthProvider provider) =>
        new AuthService(this, "phone").Login(provider, new Dictionary<string, string>());

    /// <summary>
    /// Notes the attempt before it answers, so a refused sign-in is recorded as well. The refusal
    /// travels in a failed task.
    /// </summary>
    private Task<IGameServerSession> SignIn(string how)
    {
        _signIns.Add(how);
        return _refusal is null ? Task.FromResult<IGameServerSession>(CloudSession.Valid) : Task.FromException<IGameServerSession>(_refusal);
    }
}
