/*
 * Holds the lower-case text that names the utility equipment set.
 */
namespace Tarnwick.Utility.Constants;

public static class EquipmentSetConstants
{
    public const string UTILITY = "utility";
}
