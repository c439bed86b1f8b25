using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.Indicators;

public sealed class ScreenSpaceIndicatorFactory(UIFactory uiFactory, AssetManager assetManager, UIManager uiManager)
{
    private ScreenSpaceIndicator Template => assetManager.References.ScreenSpaceIndicator;

    /// <summary>The caller must give the indicator back, also when its target was destroyed.</summary>
    public ScreenSpaceIndicator Create(ScreenSpaceIndicatorSettings settings)
    {
        var indicator = uiFactory.Spawn(Template, uiManager.OffscreenIndicatorParent);
        indicator.Settings = settings;
        return indicator;
    }

    public void Return(ScreenSpaceIndicator indicator) => indicator.Return(() => uiFactory.Return(Template, indicator));
}
