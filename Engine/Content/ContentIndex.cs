using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Knows the file of each asset. At first it only lists file names; the files are read when they are needed.</summary>
internal sealed class ContentIndex
{
    private readonly Dictionary<string, ContentFile> _files = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Dictionary<string, ContentEntry>> _sheets = new(StringComparer.Ordinal);
    private Dictionary<string, List<ContentEntry>>? _byName;

    public ContentIndex(string folder)
    {
        Folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        if (!Directory.Exists(Folder)) return;
        var paths = Directory.GetFiles(Folder, "*", SearchOption.AllDirectories);
        Array.Sort(paths, StringComparer.Ordinal);
        foreach (var path in paths)
        {
            if (Path.GetFileName(path).StartsWith('.') || path.EndsWith(".md", StringComparison.Ordinal)) continue;
            var file = new ContentFile(Folder, path, _files.Values);
            // These files use classes that release builds don't have.
            if (!App.IsDevelopment && HasLabel(file, "Development")) continue;
            if (!_files.TryAdd(file.Id, file))
                Mistakes.Add(new Mistake(file.ShownPath, 0, "", $"{_files[file.Id].ShownPath} has the same asset id"));
        }
    }

    public string Folder { get; }

    /// <summary>The geometry of models by asset id. Null unless this index is kept for several runs.</summary>
    public Dictionary<string, (MeshData Data, List<Models.Obstacle.Block> Obstacles)>? BuiltModels { get; init; }

    public IReadOnlyCollection<ContentFile> Files => _files.Values;

    /// <summary>Reads all texts ahead on every core.</summary>
    public void Prefetch() => Parallel.ForEach(_files.Values, static file => file.Prefetch());

    public ContentEntry? Find(string id)
    {
        if (FileOf(id) is not { } file) return null;
        if (file.Id != id) return EntriesOf(file).GetValueOrDefault(id);
        return file.Root?.Name.LocalName == ContentFile.Sheet ? null : new ContentEntry(id, file, file.Root);
    }

    /// <summary>Returns the file of an asset, which may be one entry among several there.</summary>
    public ContentFile? FileOf(string id)
    {
        if (_files.TryGetValue(id, out var file)) return file;
        var cut = id.LastIndexOf('/');
        return cut > 0 ? _files.GetValueOrDefault(id[..cut]) : null;
    }

    /// <summary>All assets of that name, wherever they lie.</summary>
    public IReadOnlyList<ContentEntry> FindByName(string name)
    {
        if (_byName is null)
        {
            Prefetch();
            _byName = new Dictionary<string, List<ContentEntry>>(StringComparer.Ordinal);
            foreach (var entry in All())
            {
                if (!_byName.TryGetValue(entry.Name, out var same)) _byName.Add(entry.Name, same = []);
                same.Add(entry);
            }
        }
        return _byName.TryGetValue(name, out var found) ? found : [];
    }

    public IEnumerable<ContentEntry> All()
    {
        foreach (var file in _files.Values)
            foreach (var entry in EntriesOf(file).Values) yield return entry;
    }

    /// <summary>A label is the name of a folder on the way to the file, in any case of letters.</summary>
    public IEnumerable<ContentEntry> Labelled(string label)
    {
        foreach (var file in _files.Values)
            if (HasLabel(file, label))
                foreach (var entry in EntriesOf(file).Values) yield return entry;
    }

    /// <summary>Fails unless all files can be read, or all with the label.</summary>
    public void Require(string? label = null)
    {
        if (FirstUnreadable(label) is { } file) throw new ContentException($"{file.ShownPath} can't be read");
    }

    public ContentFile? FirstUnreadable(string? label = null)
    {
        foreach (var file in _files.Values)
            if (file.IsText && (label is null || HasLabel(file, label)) && file.Root is null) return file;
        return null;
    }

    private static bool HasLabel(ContentFile file, string label)
    {
        var folders = file.Id.AsSpan(0, Math.Max(file.Id.LastIndexOf('/'), 0));
        foreach (var part in folders.Split('/'))
            if (folders[part].Equals(label, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }

    private Dictionary<string, ContentEntry> EntriesOf(ContentFile file)
    {
        if (_sheets.TryGetValue(file.Id, out var entries)) return entries;
        entries = new Dictionary<string, ContentEntry>(StringComparer.Ordinal);
        foreach (var entry in file.Entries())
            if (!entries.TryAdd(entry.Id, entry)) Mistakes.Add(file, entry.Element!, $"the name \"{entry.Name}\" stands here twice");
        _sheets.Add(file.Id, entries);
        return entries;
    }
}
