using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Engine;

/// <summary>The classes that content files may name.</summary>
public static class ContentTypes
{
    private static readonly HashSet<Assembly> Assemblies = [];
    private static readonly Dictionary<string, List<Type>> ByName = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, Type> ByEnding = new(StringComparer.OrdinalIgnoreCase);

    static ContentTypes() => Add(typeof(ContentTypes).Assembly);

    /// <summary>Adds the classes of an assembly, and of those that it uses and that use the engine themselves.</summary>
    public static void Add(Assembly assembly)
    {
        if (!Assemblies.Add(assembly)) return;
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsEnum || type.ContainsGenericParameters || type.Name.StartsWith('<')) continue;
            if (!ByName.TryGetValue(type.Name, out var same)) ByName.Add(type.Name, same = []);
            same.Add(type);
            foreach (var ending in type.GetCustomAttribute<FileEndingAttribute>(false)?.Endings ?? []) ByEnding[ending] = type;
        }
        var engine = typeof(ContentTypes).Assembly.GetName().Name;
        foreach (var used in assembly.GetReferencedAssemblies())
        {
            if (used.Name is null || used.Name.StartsWith("System", StringComparison.Ordinal) || used.Name == engine) continue;
            var other = Assembly.Load(used);
            if (Array.Exists(other.GetReferencedAssemblies(), name => name.Name == engine)) Add(other);
        }
    }

    /// <summary>The class behind an element's name. A short name must be the only one of its kind; a full name always works.</summary>
    internal static Type? Find(string name, Type kind, out string problem)
    {
        problem = "";
        var shortName = name[(name.LastIndexOf('.') + 1)..];
        var fits = new List<Type>();
        foreach (var type in ByName.GetValueOrDefault(shortName) ?? [])
            if (kind.IsAssignableFrom(type) && (shortName.Length == name.Length || FullName(type) == name)) fits.Add(type);
        if (fits.Count == 1) return fits[0];
        problem = fits.Count == 0
            ? $"is no {kind.Name}{Mistakes.Hint(name, NamesOf(kind))}"
            : $"may be {string.Join(" or ", fits.ConvertAll(FullName))}: write the full name";
        return null;
    }

    /// <summary>For calls whose receiver isn't known before they are made.</summary>
    internal static bool HasCallable(string method) =>
        ByName.Values.SelectMany(types => types)
            .Any(type => type.IsAssignableTo(typeof(EngineObject)) && Callables.Of(type).Any(callable => callable.Name == method));

    internal static Type? OfEnding(string ending) => ByEnding.GetValueOrDefault(ending);

    internal static string FullName(Type type) => type.FullName!.Replace('+', '.');

    private static IEnumerable<string> NamesOf(Type kind)
    {
        foreach (var (name, types) in ByName)
            if (types.Exists(kind.IsAssignableFrom)) yield return name;
    }
}
