using System.Collections.Generic;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <param name="SpriteReference">It is used instead of the sprite when both are set.</param>
/// <param name="ItemId">The row does not use it. It lets the owner find the row of an item.</param>
/// <param name="NotSatisfied">The row does not use it. It lets the owner find the requirements that are not met.</param>
public record struct UITextPairRequest(
    string? Title = null, string? Value = null, Transform? Parent = null, AssetReference SpriteReference = default, Sprite? Sprite = null,
    ItemId? ItemId = null, bool NotSatisfied = false);

/// <summary>A row with a title, a value and an optional icon, as in lists of requirements and stats.</summary>
public class UITextPair : CanvasComponent
{
    public const float POP_DURATION = 0.2f;
    public const float POP_SCALE = 1.05f;

    /// <summary>The delay between two rows when a list pops one row after the other.</summary>
    public const float POP_DELAY_STEP = 0.08f;

    private Tween? _pop;

    [Authored] private LoadableImage? icon;

    [Authored] public CanvasGroup? CanvasGroup { get; set; }
    [Authored(Required = true)] public Label Title { get; set; } = null!;
    [Authored(Required = true)] public Label ValueText { get; set; } = null!;

    /// <summary>These layouts stay disabled and are rebuilt after each change. Enabled layouts need no entry.</summary>
    [Authored] public List<CanvasComponent> LayoutElements { get; set; } = [];

    public UITextPairRequest UITextPairRequest
    {
        get;
        set
        {
            field = value;
            if (value.Parent is { } parent && parent != Transform.Parent) Transform.AttachTo(parent);
            (Title.Text, ValueText.Text) = (value.Title ?? "", value.Value ?? "");
            icon?.Object.SetActive(value.SpriteReference.IsSet || value.Sprite is not null);
            if (value.SpriteReference.IsSet) icon?.SetSprite(value.SpriteReference, Rebuild);
            else icon?.Sprite = value.Sprite;
            Rebuild();
        }
    }

    public void Pop(float delay = 0)
    {
        _pop?.Kill();
        _pop = Transform.ScaleTo(1, POP_DURATION).From(new Vector3(POP_SCALE)).Ease(Ease.OutCubic).Delay(delay).Unscaled();
    }

    public void Rebuild() => LayoutElements.Rebuild();
}
