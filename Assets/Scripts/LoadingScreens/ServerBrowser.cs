using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement;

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
        _visible = true;
        Fade.Show(showDuration, Ease.OutBack);
    }

    [Callable]
    public void Hide()
    {
        _visible = false;
        Fade.Hide(hideDuration, Ease.OutCubic);
    }

    protected override void Enabling()
    {
        _serverStatusService.OnFetched += ShowServers;
        ShowServers();
    }

    protected override void Disabling()
    {
        _serverStatusService.OnFetched -= ShowServers;
        Fade.Settle(_visible);
    }

    private void ShowServers()
    {
        var servers = _serverStatusService.Servers.Values.OrderBy(server => server.Name).ToArray();
        while (_listings.Count < servers.Length) AddListing();
        for (var i = 0; i < _listings.Count; i++)
        {
            _listings[i].Object.SetActive(i < servers.Length);
            if (i < servers.Length) _listings[i].Server = servers[i];
        }
        scrollRect.Vertical = servers.Length >= minServerCountForScroll;
    }

    private void AddListing()
    {
        var listing = _listingFactory.Create(serverListingTemplate, scrollRect.Content!);
        listing.OnSelect += Hide;
        _listings.Add(listing);
    }
}
