using System.Collections.Generic;
using Engine;

namespace Tarnwick.Core.Installers;

// TODO: Delete this class when the installers have no NotBuilt line left.
/// <summary>Keeps the position of a service that doesn't exist yet, and warns about it whenever its scene starts.</summary>
internal static class UnbuiltServices
{
    private static readonly List<string> Names = [];

    public static void NotBuilt(string service) => Names.Add(service);

    public static void ReportNotBuilt(Container container)
    {
        if (Names.Count > 0) Log.Warning($"{container} runs without these services, which are not built yet: {string.Join(", ", Names)}");
        Names.Clear();
    }
}
