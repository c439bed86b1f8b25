using Engine;

namespace Corvane.Traits;

/// <summary>Every warning of the package goes through here. Identifiers in a message are wrapped by <see cref="Name"/>.</summary>
public static class TraitsLogger
{
    public const string PREFIX = "<b>Traits: </b>";

    public static void LogWarning(string message) => Log.Warning(PREFIX + message);

    internal static string Name(string id) => "<i><color=red>" + id + "</color></i>";
}
