using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Engine;

/// <summary>The classes that content files can use as elements.</summary>
public static class ContentTypes
{
    private const TypeAttributes NeverMade = TypeAttributes.Abstract | TypeAttributes.Interface;

    private static readonly HashSet<Assembly> Assemblies = [];
    private static readonly Dictionary<string, List<NamedClass>> ByName = new(StringComparer.Ordinal);
    private static readonly Dictionary<string, Type> ByEnding = new(StringComparer.OrdinalIgnoreCase);

    static ContentTypes() => Add(typeof(ContentTypes).Assembly);

    /// <summary>Adds the classes of an assembly, and of those that it uses and that use the engine themselves.</summary>
    public static unsafe void Add(Assembly assembly)
    {
        if (!Assemblies.Add(assembly)) return;
        // Only the names are read: loading thousands of classes would hold up the start of the game.
        if (!assembly.TryGetRawMetadata(out var start, out var length)) throw new ArgumentException($"{assembly} was made at run time");
        AddClasses(assembly, new MetadataReader(start, length));
        var engine = typeof(ContentTypes).Assembly.GetName().Name;
        foreach (var used in assembly.GetReferencedAssemblies())
        {
            if (used.Name is null || used.Name.StartsWith("System", StringComparison.Ordinal) || used.Name == engine) continue;
            var other = Assembly.Load(used);
            if (Array.Exists(other.GetReferencedAssemblies(), name => name.Name == engine)) Add(other);
        }
    }

    /// <summary>
    /// The class behind an element's name. A full name always works. A short name must be the only one of its kind, apart
    /// from classes with <see cref="YieldsShortNameAttribute"/>.
    /// </summary>
    internal static Type? Find(string name, Type kind, out string problem)
    {
        problem = "";
        var shortName = name[(name.LastIndexOf('.') + 1)..];
        var fits = new List<Type>();
        foreach (var named in ByName.GetValueOrDefault(shortName) ?? [])
            if (kind.IsAssignableFrom(named.Type) && (shortName.Length == name.Length || FullName(named.Type) == name)) fits.Add(named.Type);
        if (fits.Count > 1) fits.RemoveAll(type => shortName.Length == name.Length && type.IsDefined(typeof(YieldsShortNameAttribute), false));
        if (fits.Count == 1) return fits[0];
        problem = fits.Count == 0
            ? $"is no {kind.Name}{Alternatives(name, kind)}"
            : $"may be {string.Join(" or ", fits.ConvertAll(FullName))}: write the full name";
        return null;
    }

    private static string Alternatives(string wrong, Type kind)
    {
        var names = new List<string>(NamesOf(kind));
        // Nobody reads the names of all components.
        return names.Count is > 0 and <= 40 ? Mistakes.Hint(wrong, names, $"There are: {string.Join(", ", names)}") : Mistakes.Hint(wrong, names);
    }

    /// <summary>Returns true if any class has such a callable method, for calls whose target is known only at run time.</summary>
    internal static bool HasCallable(string method) =>
        ByName.Values.SelectMany(classes => classes)
            .Any(named => named.Type.IsAssignableTo(typeof(EngineObject)) && Callables.Of(named.Type).Any(callable => callable.Name == method));

    internal static Type? OfEnding(string ending) => ByEnding.GetValueOrDefault(ending);

    internal static string FullName(Type type) => type.FullName!.Replace('+', '.');

    private static void AddClasses(Assembly assembly, MetadataReader reader)
    {
        foreach (var handle in reader.TypeDefinitions)
        {
            var type = reader.GetTypeDefinition(handle);
            var name = reader.GetString(type.Name);
            if ((type.Attributes & NeverMade) != 0 || type.GetGenericParameters().Count > 0 || name.StartsWith('<')) continue;
            if (!ByName.TryGetValue(name, out var same)) ByName.Add(name, same = []);
            var named = new NamedClass(assembly, MetadataTokens.GetToken(handle));
            same.Add(named);
            if (!ReadsFiles(reader, type)) continue;
            foreach (var ending in named.Type.GetCustomAttribute<FileEndingAttribute>(false)?.Endings ?? []) ByEnding[ending] = named.Type;
        }
    }

    private static bool ReadsFiles(MetadataReader reader, TypeDefinition type)
    {
        foreach (var handle in type.GetCustomAttributes())
        {
            var constructor = reader.GetCustomAttribute(handle).Constructor;
            var name = constructor.Kind == HandleKind.MethodDefinition
                ? reader.GetTypeDefinition(reader.GetMethodDefinition((MethodDefinitionHandle)constructor).GetDeclaringType()).Name
                : reader.GetMemberReference((MemberReferenceHandle)constructor).Parent is { Kind: HandleKind.TypeReference } parent
                    ? reader.GetTypeReference((TypeReferenceHandle)parent).Name
                    : default;
            if (reader.StringComparer.Equals(name, nameof(FileEndingAttribute))) return true;
        }
        return false;
    }

    private static IEnumerable<string> NamesOf(Type kind)
    {
        foreach (var (name, classes) in ByName)
            if (classes.Exists(named => kind.IsAssignableFrom(named.Type))) yield return name;
    }

    /// <summary>A class that is loaded when it is first used.</summary>
    private sealed class NamedClass(Assembly assembly, int token)
    {
        public Type Type => field ??= assembly.ManifestModule.ResolveType(token);
    }
}
