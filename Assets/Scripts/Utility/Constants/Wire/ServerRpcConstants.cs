/*
 * Lists the procedure ids by feature, so that calls to the server share one spelling. Most ids are
 * literals that start with "tarnwick/v1/"; a few are taken from BackendRpcConstants, and the mail
 * ids follow a scheme of their own. The strings are a contract with the server, so an id may
 * change only together with the procedure registered there. As consts they are copied into the
 * code that uses them, so other assemblies must be rebuilt after a change.
 */
using Tarnwick.Server.Backend;

namespace Tarnwick.Utility.Constants;

/// <summary>The id of every procedure that the game server offers.</summary>
public static class ServerRpcConstants
{
    /// <summary>
    /// Takes its id from the backend's constants, so a change there carries over at the next build.
    /// </summary>
    public static class Economy
    {
        public const string GRANT = BackendRpcConstants.Grant;
    }

    /// <summary>
    /// Mixes both sources: LIST is written here, while GRANT_ITEMS follows the backend's constant.
    /// </summary>
    public static class Inventory
    {
        public const string LIST = "tarnwick/v1/inventory_list";
        public const string GRANT_ITEMS = BackendRpcConstants.GrantItems;
    }

    /// <summary>
    /// Spending is the one procedure here; there is no LIST as in most groups.
    /// </summary>
    public static class Energies
    {
        public const string SPEND = BackendRpcConstants.SpendEnergy;
    }

    /// <summary>
    /// The group name is plural but its ids use the singular "feature", a pattern that many groups
    /// below repeat.
    /// </summary>
    public static class Features
    {
        public const string LIST = "tarnwick/v1/feature_list";
        public const string UNLOCK = "tarnwick/v1/feature_unlock";
    }

    /// <summary>
    /// Skipping, completing and disposing of a timer are separate procedures, so one id can't stand
    /// in for another.
    /// </summary>
    public static class Timers
    {
        public const string LIST = "tarnwick/v1/timer_list";
        public const string START = "tarnwick/v1/timer_start";
        public const string SKIP = "tarnwick/v1/timer_skip";
        public const string COMPLETE = "tarnwick/v1/timer_complete";
        public const string DISPOSE = "tarnwick/v1/timer_dispose";
    }

    /// <summary>
    /// The id behind REMOVE says "clear", so searching the server for "equipment_remove" finds
    /// nothing.
    /// </summary>
    public static class Equipment
    {
        public const string LIST = "tarnwick/v1/equipment_list";
        public const string EQUIP = "tarnwick/v1/equipment_equip";
        public const string REMOVE = "tarnwick/v1/equipment_clear";
    }

    /// <summary>
    /// UPDATE and COMPLETE have "bulk" in their ids, while FILL has not.
    /// </summary>
    public static class Constructions
    {
        public const string LIST = "tarnwick/v1/construction_list";
        public const string UPDATE = "tarnwick/v1/construction_bulk_update_state";
        public const string FILL = "tarnwick/v1/construction_fill";
        public const string COMPLETE = "tarnwick/v1/construction_bulk_complete";
    }

    /// <summary>
    /// GET is the bare feature name without a verb, as it also is for the shop.
    /// </summary>
    public static class Workshops
    {
        public const string GET = "tarnwick/v1/workshop";
        public const string MAKE = "tarnwick/v1/workshop_make_recipe";
        public const string CLAIM = "tarnwick/v1/workshop_claim_slot";
        public const string UPGRADE = "tarnwick/v1/workshop_upgrade";
    }

    /// <summary>
    /// An ordinary upgrade, an instant one and the upgrade of a component each have their own id,
    /// and COMPLETE is separate from all three.
    /// </summary>
    public static class Business
    {
        public const string LIST = "tarnwick/v1/business_list";
        public const string UNLOCK = "tarnwick/v1/business_unlock";
        public const string UPGRADE = "tarnwick/v1/business_upgrade";
        public const string INSTANT_UPGRADE = "tarnwick/v1/business_instant_upgrade";
        public const string COMPLETE = "tarnwick/v1/business_complete";
        public const string COMPONENT_UPGRADE = "tarnwick/v1/business_component_upgrade";
        public const string CLAIM = "tarnwick/v1/business_claim_yield";
    }

    public static class ResourceNodes
    {
        public const string LIST = "tarnwick/v1/resource_node_list";
        public const string UPDATE = "tarnwick/v1/resource_node_update";
    }

    public static class PickupNodes
    {
        public const string LIST = "tarnwick/v1/pickup_node_list";
        public const string COLLECT = "tarnwick/v1/pickup_node_collect";
    }

    /// <summary>
    /// The id of MODULE_REFRESH has the plural "modules", unlike its field name.
    /// </summary>
    public static class Shop
    {
        public const string GET = "tarnwick/v1/shop";
        public const string MODULE_REFRESH = "tarnwick/v1/shop_modules_refresh";
        public const string PURCHASE_RESET = "tarnwick/v1/shop_purchase_reset";
        public const string OFFER_TRIGGER = "tarnwick/v1/shop_offer_trigger";
    }

    public static class ObjectStates
    {
        public const string LIST = "tarnwick/v1/object_state_list";
        public const string UPDATE = "tarnwick/v1/object_state_update";
    }

    /// <summary>
    /// Item upgrades are started and claimed under their own ids, apart from the upgrades of
    /// workshops and businesses.
    /// </summary>
    public static class ItemUpgrades
    {
        public const string LIST = "tarnwick/v1/item_upgrade_list";
        public const string START = "tarnwick/v1/item_upgrade_start";
        public const string CLAIM = "tarnwick/v1/item_upgrade_claim";
    }

    public static class Breadcrumbs
    {
        public const string LIST = "tarnwick/v1/breadcrumb_list";
    }

    /// <summary>
    /// These ids have neither the "tarnwick/v1/" prefix nor a version, so code must not build or
    /// filter ids by that prefix.
    /// </summary>
    public static class Mail
    {
        public const string READ = "quillbox_client_mailbox_read_rpc";
        public const string CLAIM = "quillbox_client_mailbox_claim_rpc";
    }

    /// <summary>
    /// LIST ends in "_client", as does the list of the reward pass, whereas GET, START and CLAIM
    /// have no such ending.
    /// </summary>
    public static class IntervalReward
    {
        public const string LIST = "tarnwick/v1/interval_reward_list_client";
        public const string GET = "tarnwick/v1/interval_reward_get";
        public const string START = "tarnwick/v1/interval_reward_start";
        public const string CLAIM = "tarnwick/v1/interval_reward_claim";
    }

    /// <summary>
    /// The id of UNLOCK speaks of tiers in the plural, which its field name doesn't show.
    /// </summary>
    public static class RewardPass
    {
        public const string LIST = "tarnwick/v1/reward_pass_list_client";
        public const string CLAIM = "tarnwick/v1/reward_pass_claim";
        public const string UNLOCK = "tarnwick/v1/reward_pass_unlock_tiers";
        public const string SET_PROGRESS = "tarnwick/v1/reward_pass_set_progress";
    }

    /// <summary>
    /// UPDATE and CLAIM have "bulk" in their ids; LIST has not.
    /// </summary>
    public static class Objectives
    {
        public const string LIST = "tarnwick/v1/objective_list";
        public const string UPDATE = "tarnwick/v1/objective_bulk_update";
        public const string CLAIM = "tarnwick/v1/objective_bulk_claim";
    }

    /// <summary>
    /// A group apart from Objectives: its ids start with "objective_watcher_" and it has no claim.
    /// </summary>
    public static class ObjectiveWatcher
    {
        public const string LIST = "tarnwick/v1/objective_watcher_list";
        public const string UPDATE = "tarnwick/v1/objective_watcher_bulk_update";
    }

    public static class Chapters
    {
        public const string LIST = "tarnwick/v1/chapter_list";
        public const string COMPLETE = "tarnwick/v1/chapter_complete";
    }

    /// <summary>
    /// The steps differ by activity. A heist has start and complete, a riot adds a claim, and a
    /// raid adds a rush instead. A mission has start and claim without a complete, and a district
    /// has a claim only. The start ids of heist, riot and raid end in "start_completion", while the
    /// mission's ends in "start".
    /// </summary>
    public static class World
    {
        public const string LIST = "tarnwick/v1/world_location_list";
        public const string START_HEIST = "tarnwick/v1/world_heist_start_completion";
        public const string START_RIOT = "tarnwick/v1/world_riot_start_completion";
        public const string START_RAID = "tarnwick/v1/world_raid_start_completion";
        public const string START_MISSION = "tarnwick/v1/world_mission_start";
        public const string RUSH_RAID = "tarnwick/v1/world_raid_rush_completion";
        public const string COMPLETE_HEIST = "tarnwick/v1/world_heist_complete";
        public const string COMPLETE_RIOT = "tarnwick/v1/world_riot_complete";
        public const string COMPLETE_RAID = "tarnwick/v1/world_raid_complete";
        public const string CLAIM_RIOT = "tarnwick/v1/world_riot_claim";
        public const string CLAIM_MISSION = "tarnwick/v1/world_mission_claim";
        public const string CLAIM_DISTRICT = "tarnwick/v1/world_district_claim";
    }

    /// <summary>
    /// The ids say "item_generator" where the code says RewardGenerator, so search the server for
    /// the former.
    /// </summary>
    public static class RewardGenerator
    {
        public const string LIST = "tarnwick/v1/item_generator_list";
        public const string CLAIM = "tarnwick/v1/item_generator_claim";
    }

    public static class Chests
    {
        public const string LIST = "tarnwick/v1/chest_list";
        public const string OPEN = "tarnwick/v1/chest_open";
    }

    /// <summary>
    /// Singular and with LIST only; claims are found in the groups of the individual features.
    /// </summary>
    public static class Reward
    {
        public const string LIST = "tarnwick/v1/reward_list";
    }

    /// <summary>
    /// Start and completion are reported by two separate calls.
    /// </summary>
    public static class Cutscenes
    {
        public const string LIST = "tarnwick/v1/cutscene_list";
        public const string START = "tarnwick/v1/cutscene_start";
        public const string COMPLETE = "tarnwick/v1/cutscene_complete";
    }

    /// <summary>
    /// Offers only a list, so this group has no id for changing a quota.
    /// </summary>
    public static class Quotas
    {
        public const string LIST = "tarnwick/v1/quota_list";
    }
}
