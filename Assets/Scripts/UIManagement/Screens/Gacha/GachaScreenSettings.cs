/*
 * Holds the authored timings and easings of the gacha screen in two assets, one for the sliding
 * panel and one for the flying item. GachaScreen reads the panel's values whenever it starts a
 * slide, and the initial values here apply until an asset sets its own.
 */
using Engine;

namespace Tarnwick.UIManagement.Screens.Gacha;

/// <summary>How the panel with the catalogues slides. Times are in seconds.</summary>
public sealed class GachaScreenSettings : Asset
{
    /// <summary>
    /// Used when the screen opens; after a claim the panel returns without a delay.
    /// </summary>
    [Authored] public float PanelShowDelay { get; private set; } = 0.1f;
    [Authored] public float PanelShowDuration { get; private set; } = 0.2f;
    /// <summary>
    /// The slide runs alongside the chest's show, which doesn't wait for it to end.
    /// </summary>
    [Authored] public float PanelHideDuration { get; private set; } = 0.2f;
    [Authored] public Ease PanelShowEase { get; private set; } = Ease.InBack;
    [Authored] public Ease PanelHideEase { get; private set; } = Ease.InBack;
}

/// <summary>How an item flies out of the chest. Times are in seconds.</summary>
public sealed class GachaRewardFlySettings : Asset
{
    [Authored] public float FlyOutDuration { get; private set; } = 0.3f;
    [Authored] public float ScaleDuration { get; private set; } = 0.4f;
    [Authored] public float FadeDuration { get; private set; } = 0.2f;
    [Authored] public float FlyOutDelay { get; private set; }
    [Authored] public float ScaleDelay { get; private set; }
    [Authored] public float FadeDelay { get; private set; }
    [Authored] public Ease FlyOutEase { get; private set; } = Ease.InSine;
    [Authored] public Ease ScaleEase { get; private set; } = Ease.OutBack;
    [Authored] public Ease FadeEase { get; private set; } = Ease.InSine;
}
