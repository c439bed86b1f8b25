/*
 * Keeps a pool of rows in step with the server status service. Enabling, and a fetch while
 * enabled, runs ShowServers, which sorts the servers by name, adds missing rows and gives each row
 * its server or the default. Show and Hide only fade the canvas group and switch its input; a
 * press on a row or a close button leads to Hide. Construct has to run before the first enabling,
 * which reads the service.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.LoadingScreens;

/// <summary>The list of game servers to choose from.</summary>
public sealed class ServerBrowser : CanvasComponent
{
    private readonly List<ServerListing> _listings = [];
    private GroupFade? _fade;
    private bool _visible;
    private ServerStatusService _serverStatusService = null!;
    private ServerListingFactory _listingFactory = null!;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;
    [Authored(Required = true)] private Button closeButton = null!;
    [Authored(Required = true)] private Button backgroundCloseButton = null!;
    [Authored(Required = true)] private ServerListing serverListingTemplate = null!;
    [Authored] private float minServerCountForScroll = 6;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Construct(ServerStatusService serverStatusService, ServerListingFactory listingFactory)
    {
        _serverStatusService = serverStatusService;
        _listingFactory = listingFactory;
    }

    public void Show()
    {
        _visible = canvasGroup.Interactable = true;
        Fade.ShowAnew(showDuration, Ease.OutBack);
    }

    public void Hide()
    {
        _visible = canvasGroup.Interactable = false;
        Fade.HideAnew(hideDuration, Ease.OutCubic);
    }

    protected override void Waking()
    {
        closeButton.OnClick.Add(Hide);
        backgroundCloseButton.OnClick.Add(Hide);
    }

    protected override void Enabling()
    {
        _serverStatusService.OnFetched += ShowServers;
        // A fetch may have ended while nobody listened here, so the list is also filled at once
        // from what the service already holds.
        ShowServers();
    }

    protected override void Disabling()
    {
        _serverStatusService.OnFetched -= ShowServers;
        // The fade gets the state last asked for, true after Show and false after Hide.
        Fade.Settle(_visible);
    }

    private void ShowServers()
    {
        var servers = _serverStatusService.Servers.Values.OrderBy(server => server.Name).ToArray();
        while (_listings.Count < servers.Length) AddListing();
        // Rows stay in the pool for good. With 5 rows and 3 servers, rows 3 and 4 get the default
        // and switch themselves off.
        for (var i = 0; i < _listings.Count; i++) _listings[i].Server = servers.ElementAtOrDefault(i);
        // With the preset 6, five servers don't scroll and six do.
        scrollRect.Vertical = servers.Length >= minServerCountForScroll;
    }

    private void AddListing()
    {
        var listing = _listingFactory.Create(serverListingTemplate, scrollRect.Content!);
        listing.OnSelect += Hide;
        _listings.Add(listing);
    }
}
