using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;

namespace GameServer.SavedGames;

/// <summary>The words of a line after its first. Each method takes what it reads, and a word that nobody takes is a mistake.</summary>
internal sealed class SavedLine(IEnumerable<string> words)
{
    private readonly List<string> _words = [.. words];

    /// <summary>The next word that is no option.</summary>
    public string Word() => Take(IsPlain) ?? throw new Refusal("A word is missing.");

    /// <summary>The next word, which must be one of the known ids.</summary>
    public string Id(IEnumerable<string> known) => Known(Word(), known);

    /// <summary>All remaining words, at least one. Read flags first.</summary>
    public List<string> Words()
    {
        List<string> all = [Word()];
        while (Take(IsPlain) is { } word) all.Add(word);
        return all;
    }

    /// <summary>All remaining words as known ids. The word "all" stands for every one of them.</summary>
    public List<string> Ids(IEnumerable<string> known) => Flag("all") ? [.. known] : Words().ConvertAll(word => Known(word, known));

    /// <summary>The next word as a number of 0 or more. With a default it may be left out.</summary>
    public int Number(int? usual = null) => usual is { } value && !_words.Exists(IsPlain) ? value : Parse(Word());

    /// <summary>Whether this word stands anywhere in the line.</summary>
    public bool Flag(string word) => _words.Remove(word);

    /// <summary>The value of "name=value", or null.</summary>
    public string? Option(string name) => Take(word => word.StartsWith(name + "=", StringComparison.Ordinal))?[(name.Length + 1)..];

    public int? NumberOption(string name) => Option(name) is { } text ? Parse(text) : null;

    public void RequireAllRead()
    {
        if (_words.Count > 0) throw new Refusal($"\"{_words[0]}\" means nothing here.");
    }

    public static string Known(string id, IEnumerable<string> known) =>
        known.Contains(id) ? id : throw new Refusal($"\"{id}\" is none of: {string.Join(", ", known)}.");

    private static bool IsPlain(string word) => !word.Contains('=');

    private static int Parse(string word) =>
        int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : throw new Refusal($"\"{word}\" is no number.");

    private string? Take(Predicate<string> wanted)
    {
        var word = _words.Find(wanted);
        if (word != null) _words.Remove(word);
        return word;
    }
}
