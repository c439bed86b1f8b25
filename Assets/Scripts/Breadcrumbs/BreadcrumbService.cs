using System.Collections.Generic;
using Tarnwick.Core;
using BadgeTree = Corvane.Breadcrumbs.BreadcrumbSystem;

namespace Tarnwick.Breadcrumbs;

/// <summary>
/// Lights and puts out the red dots that mark something new. A path such as "Inventory.Resources.res-wood" also counts on
/// "Inventory.Resources" and "Inventory". Its last key must be unique in the whole tree.
/// </summary>
/// <remarks>
/// Only dismissals are saved. So the owner of a state lights its badges at each start and whenever the state changes, whatever screen is open.
/// </remarks>
public sealed class BreadcrumbService(ILogger logger, BreadcrumbRepository repository, BadgeTree system)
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

    // What Follow was told last, because its callers ask every second.
    private readonly Dictionary<string, bool> _followed = [];

    /// <summary>Lights the badge, unless the player has dismissed it.</summary>
    public void Light(string path)
    {
        _followed.Remove(path);
        if (repository.Contains(path)) return;
        system.Increment(path);
        if (system.GetValue(path) == 0) logger.Error($"[BreadcrumbService] The badge {path} stays dark, because one of its keys names another badge");
    }

    /// <summary>Lights the badge even if the player has dismissed it, because there is news.</summary>
    public void LightAgain(string path)
    {
        Forget(path);
        Light(path);
    }

    /// <summary>For what the player has seen: the badge goes out, and <see cref="Light"/> leaves it dark from now on, also after a restart.</summary>
    public void Dismiss(string path)
    {
        _followed.Remove(path);
        // A badge can be lit and dismissed at once, when the dismissal came from another device.
        system.Decrement(path);
        if (!repository.Contains(path)) repository.Create(path);
    }

    /// <summary>For what is gone or done: the badge goes out, and lights the next time that there is a reason.</summary>
    public void PutOut(string path)
    {
        _followed.Remove(path);
        if (system.GetValue(path) > 0) system.Decrement(path);
        Forget(path);
    }

    /// <summary>Keeps the badge in step with its reason.</summary>
    public void Follow(string path, bool lit)
    {
        if (_followed.TryGetValue(path, out var before) && before == lit) return;
        if (lit) Light(path);
        else PutOut(path);
        _followed[path] = lit;
    }

    private void Forget(string path)
    {
        if (repository.Contains(path)) repository.Delete(path);
    }
}
