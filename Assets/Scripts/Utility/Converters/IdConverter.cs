using System;

namespace Tarnwick.Utility.Converters;

public static class IdConverter
{
    /// <summary>The server leaves out the prefixes of the level records.</summary>
    public static string LevelToServer(string clientId) =>
        clientId.Replace("Level_Main_", "", StringComparison.Ordinal).Replace("Level_Heist_", "", StringComparison.Ordinal);
}
