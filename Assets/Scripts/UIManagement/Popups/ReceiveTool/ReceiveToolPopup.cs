/*
 * Shows a tool's level and its damage before and after the upgrade, then closes on a timer.
 * Construct stores the context and the services that Open reads to fill the labels. Opened starts
 * the countdown that ends in OnClickClose, and Close then runs the callback from the context.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.ReceiveTool;

public sealed record ReceiveToolPopupContext(ToolItemEntity Tool, Action? OnClose) : IPopupContext;

/// <summary>Celebrates an upgraded tool with its old and new damage, and closes by itself.</summary>
public sealed class ReceiveToolPopup : UIPopup
{
    private ReceiveToolPopupContext _context = null!;
    private AssetDataRecord _data = null!;
    private PlayerSpawner _playerSpawner = null!;

    [Authored(Required = true)] private LoadableImage iconLoadableImage = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label statsTitle = null!;
    [Authored] private float duration = 2;

    public void Construct(ReceiveToolPopupContext context, AssetManager assetManager, PlayerSpawner playerSpawner) =>
        (_context, _data, _playerSpawner) = (context, assetManager.Data, playerSpawner);

    protected override void Open()
    {
        base.Open();
        var tool = _context.Tool;
        iconLoadableImage.SetSprite(tool.Sprite);
        title.Text = $"Level {tool.Level}";
        var arrow = $"<sprite=\"Icon\" color=#{_data.DefaultTextColorHex} name=Icon_1>";
        // A hit also has the player's own strength in it, and these numbers have to be those that he sees over a tree.
        var own = _playerSpawner.Player!.Pawn.Entity.Traits.ResourceDamage!.Modifiers.Get("base").Sum(modifier => modifier.Value);
        // The old value is calculated for the level below, the new one is read from the tool's
        // modifiers. With 3 of the player's own, 5 before and 8 now, the label reads 8 and 11.
        var (before, now) = (own + tool.CalculateDamage(tool.Level - 1), own + tool.Modifiers.Value("rss-damage"));
        statsTitle.Text = $"{before} {arrow} <color=#{_data.AvailableTextColorHex}>{now}";
    }

    protected override void Opened()
    {
        base.Opened();
        // Unscaled time keeps the wait the same length when the game's time scale changes.
        Tweens.Later(duration, OnClickClose).Unscaled().For(this);
    }

    protected override void Close()
    {
        base.Close();
        _context.OnClose.TryInvoke();
    }
}
