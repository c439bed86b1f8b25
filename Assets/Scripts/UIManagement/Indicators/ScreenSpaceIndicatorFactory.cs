/*
 * Takes indicators from one template through the UI factory and gives them back under that same
 * template. Between `Create` and `Return` the caller holds the indicator.
 */
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement.Indicators;

public sealed class ScreenSpaceIndicatorFactory(UIFactory uiFactory, AssetManager assetManager, UIManager uiManager, ScreenManager screenManager)
{
    private ScreenSpaceIndicator Template => assetManager.References.ScreenSpaceIndicator;

    /// <summary>The caller must give the indicator back, also when its target was destroyed.</summary>
    public ScreenSpaceIndicator Create(ScreenSpaceIndicatorSettings settings)
    {
        // The gameplay screen's own parent wins while that screen is found.
        var parent = screenManager.TryGet<GameplayScreen>(out var screen) ? screen.OffscreenIndicatorParent : uiManager.OffscreenIndicatorParent;
        var indicator = uiFactory.Spawn(Template, parent);
        indicator.Settings = settings;
        return indicator;
    }

    /// <summary>
    /// The hand-back travels as a callback, so the indicator determines when it runs.
    /// </summary>
    public void Return(ScreenSpaceIndicator indicator) => indicator.Return(() => uiFactory.Return(Template, indicator));
}
