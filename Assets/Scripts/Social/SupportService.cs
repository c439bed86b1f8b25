/*
 * Asks the active server's support host for a help address and opens it. Open starts OpenAsync
 * without waiting for it, and Opening stays true until that ends. Session changes keep the user id
 * current for the payload, so Initialize must run before the id can reach the support server.
 */
using System;
using System.Threading.Tasks;
using Corvane.Quillbox;
using Corvane.Quillbox.HelpUrl;
using Engine;
using PlexoraSpace;
using Tarnwick.Authentication;
using Tarnwick.Core;
using Tarnwick.Core.Server;
using Tarnwick.Server.Transport;

namespace Tarnwick.Social;

/// <summary>Opens the player's own help page, whose address the support server hands out for each request.</summary>
public sealed class SupportService(ILogger logger, AuthManager authManager, ServerStatusService serverStatusService) : IInitialize, IDisposable
{
    /// <summary>
    /// Null until the first session change.
    /// </summary>
    private string? _externalId;

    /// <summary>Buttons do nothing while it is true.</summary>
    public bool Opening { get; private set; }

    /// <summary>Each game server names its own support server.</summary>
    private Client Client
    {
        get
        {
            // Read on each access, so after a change of the active server the next request goes to
            // the new one's support host.
            var support = serverStatusService.ActiveServer.Quillbox;
            return new Client($"{support.Host}/api/v1", support.Key ?? "");
        }
    }

    public void Initialize() => authManager.OnSessionChange += OnSessionChange;

    public void Dispose() => authManager.OnSessionChange -= OnSessionChange;

    /// <summary>Returns at once. A failure is only logged.</summary>
    public void Open() => OpenAsync().Forget();

    private async Task OpenAsync()
    {
        Opening = true;
        try
        {
            var answer = await Client.GenerateHelpUrl(CreatePayload()).Attach(App.Exit);
            // Both exceptions are caught below, so a reply without an address ends in the log just
            // like a failed request.
            if (answer?.Url is not { } address) throw new InvalidOperationException("No address was received");
            if (!App.OpenAddress(address)) throw new InvalidOperationException("The address is not that of a web page");
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Cancellation is filtered out and isn't logged as a failure.
            logger.Error($"[{nameof(SupportService)}] Failed to open support url:\n{failure}");
        }
        finally
        {
            // Reset on success, failure and cancellation alike; otherwise the buttons would stay
            // dead.
            Opening = false;
        }
    }

    private HelpUrlPayload CreatePayload() => new()
    {
        GameVersion = PlexoraManager.appVersion,
        Session = PlexoraManager.sessionId,
        Idfa = PlexoraManager.deviceIDFA,
        ExternalId = _externalId,
        DeviceId = PlexoraManager.deviceId,
        DeviceName = PlexoraManager.device,
        DeviceOs = PlexoraManager.deviceOS,
    };

    private void OnSessionChange(GameServerSession? session) => _externalId = session?.UserId ?? "";
}
