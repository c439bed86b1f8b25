/*
 * Draws the icon, caption and check marks of the objective tile from one builder value. The owner
 * passes the whole state to Setup each time, and the tile keeps the last value to skip repeats.
 * Either check mark switches the background and the caption to their completed look. Construct has
 * to run before Setup, which takes the text colours from it.
 */
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Miscellaneous;

namespace Tarnwick.Objectives.UI;

/// <summary>What the icon tile shows. Without an item sprite, the tile keeps its icon. The rotation is in degrees.</summary>
public readonly record struct ObjectiveItemShowcaseBuilderUI(
    AssetReference ItemSprite, string? Title, Vector3 SpriteRotation = default, bool CompletedIndicator = false, bool ToolClaimableIndicator = false);

/// <summary>The icon of the objective panel, with its caption and its check marks.</summary>
public sealed class ObjectiveItemShowcaseUI : CanvasComponent
{
    private AssetDataRecord _colors = null!;
    private ObjectiveItemShowcaseBuilderUI _current;

    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Sprite incompleteSprite = null!;
    [Authored(Required = true)] private Sprite completeSprite = null!;
    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Image textBackground = null!;
    [Authored(Required = true)] private Image completedIndicator = null!;
    [Authored(Required = true)] private Image toolClaimableIndicator = null!;
    [Authored] private Color incompleteColor;
    [Authored] private Color completeColor;

    public void Construct(AssetManager assetManager) => _colors = assetManager.Data;

    public void Setup(ObjectiveItemShowcaseBuilderUI builder)
    {
        // Builders compare by value. Without this check, a repeated call would play the check mark
        // animation again.
        if (builder == _current) return;
        _current = builder;
        var done = builder.CompletedIndicator || builder.ToolClaimableIndicator;
        if (builder.ItemSprite != default) icon.SetSprite(builder.ItemSprite);
        // Applied even when the sprite is kept, so the default rotation undoes the turn of an
        // earlier item.
        icon.Transform.LocalEuler = builder.SpriteRotation;
        background.Sprite = done ? completeSprite : incompleteSprite;
        (title.Text, title.Color) = (builder.Title ?? "", done ? _colors.AvailableTextColor : _colors.UnavailableTextColor);
        textBackground.Color = done ? completeColor : incompleteColor;
        // With a null or empty title, the strip behind the caption would stand there bare.
        textBackground.Object.SetActive(!string.IsNullOrEmpty(builder.Title));
        SetMark(completedIndicator, builder.CompletedIndicator);
        SetMark(toolClaimableIndicator, builder.ToolClaimableIndicator);
    }

    private static void SetMark(Image mark, bool shown)
    {
        mark.Object.SetActive(shown);
        // Plays whenever Setup gets past its check, so a new title with the mark still on animates
        // it again.
        if (shown) CompletedIconAnimations.ShowCheckIcon(mark.Transform, mark);
    }
}
