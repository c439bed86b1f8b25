/*
 * Holds hex colours with their leading hash sign, because UIWorkshopTextPairUtilities writes
 * BUTTON_RED straight into a colour tag.
 */
namespace Tarnwick.Utility.Constants;

/// <summary>For coloured text.</summary>
public static class ColorConstants
{
    public const string BUTTON_GREEN = "#A7F42A";
    public const string BUTTON_RED = "#FF7F7F";
    public const string BUTTON_NEUTRAL_RED = "#FFABBA";
}
