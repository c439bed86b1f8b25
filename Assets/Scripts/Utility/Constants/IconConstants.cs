/*
 * Gives sprites of the icon sheet a name by meaning, so callers needn't know their numbers. The
 * numbers have gaps and must follow the sheet: renumbering its sprites would silently show other
 * icons.
 */
namespace Tarnwick.Utility.Constants;

/// <summary>Sprites of the icon sheet.</summary>
public static class IconConstants
{
    public const string AD = "Icon_0";
    public const string TRIANGLE = "Icon_1";
    public const string CHECKMARK = "Icon_2";
    public const string UP_ARROW = "Icon_4";
    public const string CAR_POWER = "Icon_14";
    public const string CAPACITY = "Icon_15";
    public const string WIFI = "Icon_24";
    public const string RANGE = "Icon_34";
    public const string EXIT = "Icon_37";
    public const string ATTACK_POWER = "Icon_57";
}
