using Engine;

namespace Tarnwick.UIManagement.Buttons;

/// <summary>Gives a low frame finer corners and a high one fatter ones, so that one drawing serves buttons of all sizes.</summary>
public sealed class PixelsPerUnitMultiplierToHeightSetter : Component
{
    [Authored(Required = true)] private PixelMultiplierToHeightRecord pixelMultiplierToHeightRecord = null!;
    [Authored(Required = true)] private Image image = null!;

    public void SetPixelPerUnitMultiplier()
    {
        foreach (var setting in pixelMultiplierToHeightRecord.Settings)
        {
            if (setting.Height <= image.RectTransform.Size.Y) continue;
            image.PixelsPerUnitMultiplier = setting.PixelsPerUnitMultiplier;
            return;
        }
    }

    protected override void Waking() => SetPixelPerUnitMultiplier();
}
