/*
 * Groups tags into sets by the second part of their names, so a question about one family searches
 * a single set. Tags enter only through Add(Tag), where TryGetKey checks the name; a badly named
 * tag is logged and left out. Lookups compare the tags themselves, except the one that takes an
 * id, which compares names.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Tarnwick.Core;

namespace Tarnwick.Tags;

/// <summary>The tags of a pawn, by family. Tags are never taken out again.</summary>
public sealed class TagCollection
{
    /// <summary>
    /// Three for "Tag_Key_Type". Counting the convention's parts keeps the check in step with it.
    /// </summary>
    private readonly int REQUIRED_ARG_COUNT = TagConstants.CONVENTION.Split('_').Length;
    private readonly ILogger _logger;
    private readonly Dictionary<string, HashSet<Tag>> _tagSets = [];

    public TagCollection(IEnumerable<Tag> tags, ILogger logger)
    {
        _logger = logger;
        Add(tags);
    }

    public void Add(Tag tag)
    {
        if (!TryGetKey(tag, out var key)) return;
        // A set is created only together with its first tag, so no stored set is empty, and Get
        // never succeeds with an empty one.
        if (!_tagSets.TryGetValue(key, out var set)) _tagSets.Add(key, set = []);
        if (!set.Add(tag)) _logger.Warning($"Duplicate tag: {tag.Name}, ignoring");
    }

    public void Add(IEnumerable<Tag> tags)
    {
        foreach (var tag in tags) Add(tag);
    }

    /// <summary>
    /// Hands out the stored set itself, so tags added later show up in it.
    /// </summary>
    public bool Get(string key, [NotNullWhen(true)] out IReadOnlySet<Tag>? tags)
    {
        tags = _tagSets.GetValueOrDefault(key);
        return tags is not null;
    }

    /// <summary>
    /// Runs lazily over the stored sets, so adding a new tag in the middle of the enumeration makes
    /// it throw.
    /// </summary>
    public IEnumerable<Tag> GetAll()
    {
        foreach (var set in _tagSets.Values)
            foreach (var tag in set) yield return tag;
    }

    /// <summary>
    /// Searches every family instead of splitting the tag's name. The overload with a key goes
    /// straight to one set.
    /// </summary>
    public bool Contains(Tag tag)
    {
        foreach (var set in _tagSets.Values)
            if (set.Contains(tag)) return true;
        return false;
    }

    /// <summary>Whether any of them is here.</summary>
    public bool Contains(IEnumerable<Tag> tags)
    {
        foreach (var tag in tags)
            if (Contains(tag)) return true;
        return false;
    }

    /// <summary>By the tag's whole name, such as "Tag_Feature_AlwaysWieldWeapon".</summary>
    public bool Contains(string key, string id)
    {
        if (!_tagSets.TryGetValue(key, out var set)) return false;
        foreach (var tag in set)
            if (tag.Name == id) return true;
        return false;
    }

    public bool Contains(string key, Tag tag) => _tagSets.TryGetValue(key, out var set) && set.Contains(tag);

    public bool Contains(string key, IEnumerable<Tag> tags) => _tagSets.TryGetValue(key, out var set) && set.Overlaps(tags);

    /// <summary>Tells whether both collections hold the same tag of a family, without allocating.</summary>
    public bool Shares(string key, TagCollection other)
    {
        if (!_tagSets.TryGetValue(key, out var set)) return false;
        // Looping over the HashSet itself uses its struct enumerator, which is what avoids the
        // allocation.
        foreach (var tag in set)
            if (other.Contains(key, tag)) return true;
        return false;
    }

    private bool TryGetKey(Tag tag, [NotNullWhen(true)] out string? key)
    {
        var parts = tag.Name.Split('_');
        // "Tag_Gang_Player" gives "Gang". "Tag_Gang" has too few parts and "Pawn_Gang_Player" the
        // wrong start, so both fail. Further parts are allowed and ignored.
        key = parts.Length >= REQUIRED_ARG_COUNT && parts[0] == TagConstants.SUFFIX ? parts[1] : null;
        if (key is null) _logger.Warning($"Invalid tag: {tag.Name}, follow the naming convention: {TagConstants.CONVENTION}");
        return key is not null;
    }
}
