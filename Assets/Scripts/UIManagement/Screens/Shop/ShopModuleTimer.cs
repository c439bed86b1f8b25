using Engine;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Shows when a module's offers are renewed. The <see cref="ShopManager"/> renews them.</summary>
public sealed class ShopModuleTimer : Component
{
    private const string TITLE_REFRESH_NAME = "REFRESHES IN:";

    [Authored(Required = true)] private ShopCountdown countdown = null!;

    public void SetTimer(ShopModuleEntity entity)
    {
        Object.SetActive(entity.Timer is not null);
        countdown.Show(entity.Timer, $"{TITLE_REFRESH_NAME} ");
    }
}
