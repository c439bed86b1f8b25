/*
 * Names the remote procedures of the backend, grouped by feature: refresh, economy and inventory,
 * energies, tutorials, then stats, achievements and incentives. The texts are a contract with the
 * server, so a name may change only together with the procedure it calls. Constants are copied
 * into the assemblies that use them, which must be rebuilt after a change.
 */
namespace Tarnwick.Server.Backend;

/// <summary>Procedures of the meta-game backend. They are called like the game's own.</summary>
public static class BackendRpcConstants
{
    public const string Refresh = "gameserver_core_refresh_rpc";

    public const string ListStoreItems = "gameserver_economy_list_store_items_rpc";
    public const string Wallet = "gameserver_economy_wallet_rpc";
    public const string Purchase = "gameserver_economy_purchase_rpc";
    public const string PurchaseIntent = "gameserver_economy_purchase_intent_rpc";
    public const string Grant = "gameserver_economy_grant_rpc";
    /// <summary>
    /// This one belongs to the inventory procedures, as its text shows, though it stands among
    /// those of the economy.
    /// </summary>
    public const string GrantItems = "gameserver_inventory_grant_items_rpc";

    public const string ListEnergies = "gameserver_energies_list_rpc";
    public const string SpendEnergy = "gameserver_energies_spend_rpc";

    public const string ListTutorials = "gameserver_tutorials_list_rpc";
    public const string AcceptTutorial = "gameserver_tutorials_accept_rpc";
    public const string UpdateTutorial = "gameserver_tutorials_update_rpc";

    public const string ListStats = "gameserver_stats_list_rpc";
    public const string ListAchievements = "gameserver_achievements_list_rpc";
    public const string ListIncentives = "gameserver_incentives_list_rpc";
}
