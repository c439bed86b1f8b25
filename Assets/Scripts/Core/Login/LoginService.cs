using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Authentication;
using Tarnwick.Core.Scenes;
using Tarnwick.Core.Server;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core.Login;

/// <summary>
/// The way from the first screen into a session and back. Callers ask <see cref="State"/> before they start anything.
/// </summary>
public sealed class LoginService(
    RootManager rootManager, SceneManager sceneManager, PoolManager poolManager, AssetManager assetManager,
    AuthManager authManager, ServerStatusService serverStatusService) : IInitialize
{
    /// <summary>The login panel may decide what to show.</summary>
    public event Action? OnReady;

    public event Action? OnLoginAsGuestRequest;
    public event Action? OnLoginWithProviderRequest;

    /// <summary>True once the player is in.</summary>
    public event Action<bool>? OnLoginAsGuestResponse;

    /// <summary>True once the player is in.</summary>
    public event Action<bool>? OnLoginWithProviderResponse;

    public event Action<VersionEventArgs>? OnOutdatedClient;

    /// <summary>Nobody can tell whether this version may play on the active server. Hands over why.</summary>
    public event Action<Exception>? OnUnreadableVersion;

    public event Action? OnSessionLoad;
    public event Action? OnSessionUnload;
    public event Action? OnSessionUnloaded;

    public LoginState State { get; private set; }

    /// <summary>The session is on its way out only to come back.</summary>
    public bool Reloading { get; private set; }

    public void Initialize()
    {
        authManager.OnSessionLost += OnSessionLost;
        if (rootManager.Loaded) Start().Forget();
        else rootManager.OnLoaded += () => Start().Forget();
    }

    public async Task LogInAsGuestAsync(CancellationToken canceller)
    {
        OnLoginAsGuestRequest.TryInvoke();
        await LoginAsync(authManager.AuthenticateDeviceAsync, result => OnLoginAsGuestResponse.TryInvoke(result), canceller);
    }

    public async Task LoginWithProviderAsync(CancellationToken canceller)
    {
        OnLoginWithProviderRequest.TryInvoke();
        await LoginAsync(authManager.Login, result => OnLoginWithProviderResponse.TryInvoke(result), canceller);
    }

    public async Task LogOutAsync(CancellationToken canceller)
    {
        State = LoginState.Terminating;
        try
        {
            await authManager.Logout(canceller);
        }
        catch
        {
            State = LoginState.Successful;
            throw;
        }
        // There is no session to go back to any more, so nobody can call the rest off.
        await TerminateSessionAsync(App.Exit);
    }

    /// <summary>For a session that the server has ended already.</summary>
    public Task TerminateSessionAsync(CancellationToken canceller)
    {
        State = LoginState.Terminated;
        return UnloadSessionAsync(canceller);
    }

    public async Task ReloadSessionAsync(CancellationToken canceller)
    {
        Reloading = true;
        try
        {
            await TerminateSessionAsync(canceller);
            await RestoreSessionAsync(canceller);
        }
        finally
        {
            Reloading = false;
        }
    }

    private void OnSessionLost()
    {
        if (State is LoginState.Successful) TerminateSessionAsync(App.Exit).Forget();
    }

    private async Task Start()
    {
        if (!ValidVersion())
        {
            // Another server, or the same one later, may let this version in.
            serverStatusService.OnFetched += StartAgain;
            serverStatusService.Refresh = true;
        }
        else if (serverStatusService.ActiveServer.Maintenance || !authManager.Restorable) BecomeReady();
        else await RestoreSessionAsync(App.Exit);
    }

    private void StartAgain()
    {
        if (ReadVersions() is not { } versions || versions.Client < versions.Server) return;
        serverStatusService.OnFetched -= StartAgain;
        serverStatusService.Refresh = false;
        Start().Forget();
    }

    /// <summary>The player may have chosen another server since the start, or the server may have moved on.</summary>
    private void RequireValidVersion()
    {
        if (!ValidVersion()) throw new InvalidOperationException("The server doesn't let this version in");
    }

    /// <summary>Checks the version, and raises an event if it is too old or unreadable.</summary>
    private bool ValidVersion()
    {
        if (ReadVersions() is not { } versions)
        {
            OnUnreadableVersion.TryInvoke(new FormatException(
                $"The versions \"{Plexora.appVersion}\" and \"{serverStatusService.ActiveServer.HardVersion}\" can't be compared."));
            return false;
        }
        if (versions.Client < versions.Server) OnOutdatedClient.TryInvoke(versions);
        return versions.Client >= versions.Server;
    }

    private VersionEventArgs? ReadVersions() =>
        Version.TryParse(Plexora.appVersion, out var client) && Version.TryParse(serverStatusService.ActiveServer.HardVersion, out var server)
            ? new VersionEventArgs(client, server)
            : null;

    private void BecomeReady()
    {
        State = LoginState.Ready;
        OnReady.TryInvoke();
    }

    private async Task RestoreSessionAsync(CancellationToken canceller)
    {
        try
        {
            RequireValidVersion();
            await authManager.Restore(canceller);
            State = LoginState.InProgress;
            OnReady.TryInvoke();
            await LoadSessionAsync(canceller);
        }
        catch
        {
            BecomeReady();
            throw;
        }
    }

    private async Task LoginAsync(Func<CancellationToken, Task> authMethod, Action<bool> respond, CancellationToken canceller)
    {
        try
        {
            State = LoginState.InProgress;
            RequireValidVersion();
            await authMethod(canceller);
            await LoadSessionAsync(canceller);
        }
        catch
        {
            State = LoginState.Ready;
            respond(false);
            throw;
        }
        respond(true);
    }

    private async Task LoadSessionAsync(CancellationToken canceller)
    {
        State = LoginState.Successful;
        OnSessionLoad.TryInvoke();
        var scene = assetManager.Content.SessionScene;
        await sceneManager.Load(new SceneLoadRequest { AssetReference = scene }, canceller);
        sceneManager.Activate(scene);
    }

    /// <summary>Goes on to the end even if a scene fails to leave: there is no session to go back to.</summary>
    private async Task UnloadSessionAsync(CancellationToken canceller)
    {
        // What lies over the session goes on: a message box that stopped halfway would block the sign-in.
        Tweens.KillAll(spared: rootManager.Object.Scene);
        OnSessionUnload.TryInvoke();
        try
        {
            await sceneManager.UnloadAll(canceller);
        }
        finally
        {
            poolManager.DisposeAll();
            State = LoginState.Ready;
            OnSessionUnloaded.TryInvoke();
        }
    }
}
