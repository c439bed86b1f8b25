/*
 * Keeps the build numbers as text; VersionInfo shows the Android one.
 */
namespace Tarnwick.Utility.GameInfo;

public static class BuildInfo
{
    public const string BuildNumberAndroid = "20";
    public const string BuildNumberIOS = "20";
}
