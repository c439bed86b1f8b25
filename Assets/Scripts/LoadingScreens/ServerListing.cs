/*
 * Draws one server as a row and makes it the active one when pressed. Setting Server stores it,
 * switches the row on or off and redraws it; a press writes the server to the status service and
 * then raises OnSelect, on which the browser closes. The selection isn't stored here but worked
 * out from the service, so Construct has to come before the first Server.
 */
using System;
using Corvane.Utility;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Core.Server.Responses;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.LoadingScreens;

/// <summary>One server in the list; a press makes it the player's.</summary>
public sealed class ServerListing : CanvasComponent
{
    private ServerStatusService _serverStatusService = null!;

    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private ServerListingStyleRecord styleRecord = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image statusIconImage = null!;
    [Authored(Required = true)] private Image dividerImage = null!;
    [Authored(Required = true)] private Label nameLabel = null!;
    [Authored(Required = true)] private Label stateLabel = null!;

    public event Action? OnSelect;

    /// <summary>Setting it also looks anew whether it is the player's. A row without a server is off.</summary>
    public ServerResponse Server
    {
        get;
        set
        {
            field = value;
            Object.SetActive(value.NotDefault());
            Draw();
        }
    }

    public bool Selected => Server.Id == _serverStatusService.ActiveServer.Id;

    public void Construct(ServerStatusService serverStatusService) => _serverStatusService = serverStatusService;

    protected override void Waking() => button.OnClick.Add(Select);

    private void Draw()
    {
        // A server under maintenance counts as reachable even when it isn't online, so it can be
        // picked. The active one can't be picked again.
        var reachable = Server.Online || Server.Maintenance;
        button.Interactable = reachable && !Selected;
        nameLabel.Text = Server.Name ?? "";
        stateLabel.Text = Selected ? "Selected" : "Select";
        stateLabel.Color = stateLabel.Color with { A = Selected ? styleRecord.AlphaStateLabelSelected : styleRecord.AlphaStateLabelDefault };
        // An unreachable server shows no state label or divider, unless it is the active one,
        // which keeps its "Selected".
        stateLabel.Enabled = dividerImage.Enabled = reachable || Selected;
        backgroundImage.Sprite = Selected ? styleRecord.SpriteBackgroundSelected : styleRecord.SpriteBackgroundDefault;
        // Maintenance is asked first, so it wins when Online is set too.
        statusIconImage.Color = Server.Maintenance ? styleRecord.ColorMaintenance : Server.Online ? styleRecord.ColorOnline : styleRecord.ColorOffline;
    }

    private void Select()
    {
        // Set before the event, so that its listeners already find the new active server.
        _serverStatusService.ActiveServer = Server;
        OnSelect.TryInvoke();
    }
}
