using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.DistrictProgress;

/// <summary>A picture at one end of the district's bar, in the player's colour or in the gang's.</summary>
public sealed class DistrictIconPanel : CanvasComponent
{
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Sprite positiveSprite = null!;
    [Authored(Required = true)] private Sprite negativeSprite = null!;

    [Authored(Required = true)] public LoadableImage Icon { get; private set; } = null!;

    public void SetPositive() => background.Sprite = positiveSprite;

    public void SetNegative() => background.Sprite = negativeSprite;
}
