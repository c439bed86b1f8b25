using System;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.LoadingScreens;

/// <summary>One server in the list; a press makes it the player's.</summary>
public sealed class ServerListing : CanvasComponent
{
    private ServerStatusService _serverStatusService = null!;
    private ServerResponse _server;

    [Authored(Required = true)] private ServerListingStyleRecord styleRecord = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image statusIconImage = null!;
    [Authored(Required = true)] private Label nameLabel = null!;
    [Authored(Required = true)] private Label stateLabel = null!;

    public event Action? OnSelect;

    public ServerResponse Server
    {
        set
        {
            _server = value;
            var selected = value.Id == _serverStatusService.ActiveServer.Id;
            nameLabel.Text = value.Name ?? "";
            stateLabel.Text = selected ? "Selected" : "Select";
            stateLabel.Color = stateLabel.Color with { A = selected ? styleRecord.AlphaStateLabelSelected : styleRecord.AlphaStateLabelDefault };
            backgroundImage.Sprite = selected ? styleRecord.SpriteBackgroundSelected : styleRecord.SpriteBackgroundDefault;
            statusIconImage.Color = value.Maintenance ? styleRecord.ColorMaintenance : value.Online ? styleRecord.ColorOnline : styleRecord.ColorOffline;
        }
    }

    public void Construct(ServerStatusService serverStatusService) => _serverStatusService = serverStatusService;

    [Callable]
    public void OnClickSelect()
    {
        _serverStatusService.ActiveServer = _server;
        OnSelect.TryInvoke();
    }
}
