using BadgeTree = Corvane.Breadcrumbs.BreadcrumbSystem;

namespace Tarnwick.Breadcrumbs;

/// <summary>
/// Lights and dismisses the red dots that mark something new. A path such as "Inventory.Resources.res-wood" also counts on
/// "Inventory.Resources" and "Inventory". Only dismissals are saved, so owners light their badges again in every session.
/// </summary>
public sealed class BreadcrumbService(BreadcrumbRepository repository, BadgeTree system)
{
    public const string CITY_BREADCRUMB_PARENT_NODE = "City";
    public const string CITY_LOCATION = "City.Location";
    public const string SHOP_BREADCRUMB_PARENT_NODE = "Shop";
    public const string TIME_OFFERS_BREADCRUMB_PARENT_NODE = "TimeOffers";
    public const string DAILY_LOGIN = "DailyLogin";
    public const string INVENTORY_RESOURCES = "Inventory.Resources";
    public const string INVENTORY_ITEMS = "Inventory.Items";
    public const string SETTINGS_MAIL = "Settings.Mail";
    public const string CAMPAIGN_SHOP = "CampaignShop";
    public const string BATTLE_PASS = "BattlePass";
    public const string RAID_PANEL = "RaidPanel";

    /// <summary>Lights the badge, unless the player has dismissed it.</summary>
    public void Increment(string path)
    {
        if (!repository.Contains(path)) system.Increment(path);
    }

    /// <summary>Puts the badge out and dismisses it until <see cref="Clear"/> is called.</summary>
    public void Decrement(string path)
    {
        // A badge can be lit and dismissed at once, when the dismissal came from another device.
        system.Decrement(path);
        if (!repository.Contains(path)) repository.Create(path);
    }

    /// <summary>Allows a dismissed badge to be lit again. It does not light it.</summary>
    public void Clear(string path)
    {
        if (repository.Contains(path)) repository.Delete(path);
    }
}
