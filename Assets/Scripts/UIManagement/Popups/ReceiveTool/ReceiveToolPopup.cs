using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.ReceiveTool;

public sealed record ReceiveToolPopupContext(ToolItemEntity Tool, Action? OnClose) : IPopupContext;

/// <summary>Celebrates an upgraded tool with its old and new damage, and closes by itself.</summary>
public sealed class ReceiveToolPopup : UIPopup
{
    private ReceiveToolPopupContext _context = null!;
    private AssetDataRecord _data = null!;

    [Authored(Required = true)] private LoadableImage iconLoadableImage = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label statsTitle = null!;
    [Authored] private float duration = 2;

    public void Construct(ReceiveToolPopupContext context, AssetManager assetManager) => (_context, _data) = (context, assetManager.Data);

    protected override void Open()
    {
        base.Open();
        var tool = _context.Tool;
        iconLoadableImage.SetSprite(tool.Sprite);
        title.Text = $"Level {tool.Level}";
        var arrow = $"<sprite=\"Icon\" color=#{_data.DefaultTextColorHex} name=Icon_1>";
        statsTitle.Text = $"{tool.CalculateDamage(tool.Level - 1)} {arrow} <color=#{_data.AvailableTextColorHex}>{tool.Modifiers.Value("rss-damage")}";
    }

    protected override void Opened()
    {
        base.Opened();
        Tweens.Later(duration, OnClickClose).Unscaled().For(this);
    }

    protected override void Close()
    {
        base.Close();
        _context.OnClose.TryInvoke();
    }
}
