using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;

namespace Engine;

/// <summary>
/// Loads content by asset id. A record is read once and then shared. A template is an object tree outside any scene, which
/// <see cref="Copies"/> instantiates.
/// </summary>
public static partial class Content
{
    private static readonly Dictionary<string, EngineObject?> Loaded = new(StringComparer.Ordinal);
    private static ContentIndex? _index;
    private static ContentIndex? _keptIndex;

    internal static ContentIndex Index =>
        _index ??= KeepFiles ? _keptIndex ??= new ContentIndex(DefaultFolder()) { BuiltModels = [] } : new ContentIndex(DefaultFolder());

    /// <summary>
    /// For a process that starts the engine many times: the usual folder is parsed and its models are built only once. Assets are still
    /// new objects in each run.
    /// </summary>
    public static bool KeepFiles { get; set; }

    /// <summary>The folder that contains the content files.</summary>
    public static string Folder => Index.Folder;

    /// <summary>Switches to another content folder, or rescans the default one. Everything loaded so far is dropped.</summary>
    public static void Open(string? folder = null)
    {
        Close();
        _index = new ContentIndex(folder ?? DefaultFolder());
    }

    /// <summary>Loads the asset synchronously; for a component type, returns that component of the template's root. Throws if there is none.</summary>
    public static T Get<T>(AssetReference asset) where T : class =>
        TryGet<T>(asset, out var found) ? found : throw new ContentException($"there is no {typeof(T).Name} \"{asset}\"{Hint(asset.Id ?? "")}");

    public static bool TryGet<T>(AssetReference asset, [NotNullWhen(true)] out T? found) where T : class
    {
        found = Find(asset.Id ?? "") is { } thing ? As(thing, typeof(T)) as T : null;
        return found is not null;
    }

    /// <summary>Returns the ids of all files in a folder and its subfolders, without reading them.</summary>
    public static IEnumerable<string> List(string folder)
    {
        foreach (var file in Index.Files)
            if (file.Id.StartsWith(folder + "/", StringComparison.Ordinal)) yield return file.Id;
    }

    /// <summary>Builds every asset, template and scene without running any of them, and returns all mistakes.</summary>
    public static IReadOnlyList<Mistake> Check()
    {
        Index.Prefetch();
        foreach (var entry in Index.All())
        {
            if (entry.IsScene) Scenes.Read(entry);
            else Find(entry.Id);
        }
        return Mistakes.All;
    }

    internal static EngineObject? Find(string id)
    {
        if (Loaded.TryGetValue(id, out var known)) return known;
        return Index.Find(id) is { IsScene: false } entry ? Build(entry) : null;
    }

    /// <summary>Returns the object itself, or the component of that type on a template's root.</summary>
    internal static object? As(EngineObject thing, Type type) =>
        type.IsInstanceOfType(thing) ? thing : thing is SceneObject item ? item.Get(type) : null;

    /// <summary>
    /// Suggests a correction for an unknown id: an asset of that name elsewhere, or a similar name in the same folder. A name alone may lie in
    /// any folder.
    /// </summary>
    internal static string Hint(string id)
    {
        var cut = id.LastIndexOf('/') + 1;
        if (Index.FindByName(id[cut..]) is [var moved, ..]) return $"; did you mean \"{moved.Id}\"?";
        var names = new List<string>();
        foreach (var entry in Index.All())
            if (entry.Id.StartsWith(id[..cut], StringComparison.Ordinal)) names.Add(cut == 0 ? entry.Name : entry.Id[cut..]);
        return Mistakes.Nearest(id[cut..], names) is { Length: > 0 } name ? $"; did you mean \"{id[..cut]}{name}\"?" : "";
    }

    internal static void Close()
    {
        Loaded.Clear();
        Holders.Clear();
        Remote = null;
        Mistakes.Clear();
        _index = null;
    }

    private static EngineObject? Build(ContentEntry entry)
    {
        if (entry.IsTemplate) return new TreeBuilder().Build(entry, root => Loaded[entry.Id] = root);
        if (CreateAsset(entry) is not { } asset) return Loaded[entry.Id] = null;
        asset.AssetId = entry.Id;
        asset.Name = entry.Name;
        asset.SourceFile = entry.File.FullPath;
        Loaded[entry.Id] = asset;
        Mistakes.Remember(asset, entry.File, entry.Element);
        if (entry.Element is not null) new FieldReader(new Scope(entry.File)).Fill(asset, entry.Element, true, entry.IsInSheet ? ["name"] : []);
        Guard.Run(asset, static asset => asset.Built());
        return asset;
    }

    private static Asset? CreateAsset(ContentEntry entry)
    {
        if (entry.Element is null)
        {
            if (entry.File.IsText) return null;
            if (ContentTypes.OfEnding(entry.File.Ending) is { } reader) return (Asset)Activator.CreateInstance(reader, true)!;
            Mistakes.Add(new Mistake(entry.File.ShownPath, 0, "", $"nothing reads files that end in {entry.File.Ending}"));
            return null;
        }
        if (ContentTypes.Find(entry.Element.Name.LocalName, typeof(Asset), out var problem) is { } type) return (Asset)Activator.CreateInstance(type, true)!;
        Mistakes.Add(entry.File, entry.Element, problem);
        return null;
    }

    /// <summary>The content lies beside a published program, or else in the repository that the program was built from.</summary>
    private static string DefaultFolder()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
            foreach (var folder in (string[])["Content", "Assets/Content"])
                if (Directory.Exists(Path.Combine(at.FullName, folder))) return Path.Combine(at.FullName, folder);
        return Path.Combine(AppContext.BaseDirectory, "Content");
    }
}

/// <summary>Thrown when content that the program needs is missing or broken.</summary>
public sealed class ContentException(string message) : Exception(message);
