using PlexoraSpace;

namespace Tarnwick.Utility.GameInfo;

public static class VersionInfo
{
    public const string BuildNumber = BuildInfo.BuildNumberAndroid;

    /// <summary>As players read it out to the support: "1.4.0 (20)".</summary>
    public static string Full => $"{PlexoraManager.appVersion} ({BuildNumber})";
}
