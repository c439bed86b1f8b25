/*
 * Holds the strings that name the types and the catalogues of objectives. They are plain constants
 * compared by value, and "heist" and "chest" occur in both classes, so the string alone doesn't
 * tell a type from a catalogue.
 */
namespace Tarnwick.Objectives;

public static class ObjectiveType
{
    public const string BUSINESS_COMPONENT = "business_component";
    public const string BUSINESS = "business";
    public const string CONSTRUCTION = "construction";
    public const string ITEM = "item";
    public const string PICKUP_NODE = "pickup_node";
    public const string RESOURCE_NODE = "resource_node";
    public const string TOOL_CRAFTING = "tool_crafting";
    public const string VEHICLE = "vehicle";
    public const string VISIT_LEVEL = "visit_level";
    public const string WORKSHOP = "workshop";
    public const string HEIST = "heist";
    public const string DISTRICT = "district";
    public const string CHANGE_EQUIPMENT = "change_equipment";
    public const string KILL = "kill";
    public const string CHEST = "chest";
    public const string REACH_POWER = "reach_power";
}

/// <summary>
/// ObjectiveRequirementDriver compares an entity's catalogue with MAIN to decide whether the
/// objective may write to or clear the strip.
/// </summary>
public static class ObjectiveCatalogues
{
    public const string MAIN = "main";
    public const string HEIST = "heist";
    public const string RIOT = "riot";
    public const string RAID = "raid";
    public const string CHEST = "chest";
}
