/*
 * Holds the lower-case text that names the campaign reward generator.
 */
namespace Tarnwick.Utility.Constants;

public static class RewardGeneratorConstants
{
    public const string CAMPAIGN = "campaign";
}
