/*
 * Keeps the texts of the current configuration by their code and returns them in one chosen
 * language. Setup runs for each configuration that is applied, so it clears the earlier texts and
 * replaces any language set by OverrideLanguage. Lookups then try that language, next English, and
 * finally give an empty text.
 */
using System;
using System.Collections.Generic;
using Engine;
using static PlexoraSpace.PlexoraLanguages;

namespace PlexoraSpace;

/// <summary>The services' own texts, which come with the configuration, in the player's language.</summary>
internal sealed class PlexoraLocalization
{
    private const int Placeholders = 5;

    /// <summary>The two-letter codes in the order of <see cref="PlexoraLanguages"/>.</summary>
    private static readonly string[] Codes =
        "af ar eu be bg ca zh cs da nl en et fo fi fr de el he hu is id it ja ko lv lt no pl pt ro ru sh sk sl es sv th tr uk vi - - - hi".Split(' ');

    private static readonly Dictionary<PlexoraLanguages, Func<LocalizationData, string?>> Supported = new()
    {
        [Arabic] = text => text.Ar, [German] = text => text.De, [English] = text => text.En, [French] = text => text.Fr,
        [Italian] = text => text.It, [Japanese] = text => text.Jp, [Korean] = text => text.Ko, [Portuguese] = text => text.Pt,
        [Russian] = text => text.Ru, [Spanish] = text => text.Sp, [Turkish] = text => text.Tr, [Hindi] = text => text.Hi,
        [Chinese] = text => text.Zh, [ChineseSimplified] = text => text.Zh, [ChineseTraditional] = text => text.Zh,
    };

    private readonly Dictionary<string, LocalizationData> _texts = [];
    private PlexoraLanguages _language = English;

    /// <summary>Replaces all texts and picks the device's language again.</summary>
    public void Setup(List<LocalizationData> texts, string languageCode)
    {
        _texts.Clear();
        // If a code occurs twice, the later entry wins.
        foreach (var text in texts) _texts[text.Code] = text;
        // The position in Codes is the enum value, so "en" at index 10 becomes value 10. The match
        // is exact: an unlisted code gives -1 and therefore English, without the warning below.
        _language = Array.IndexOf(Codes, languageCode) is >= 0 and var index ? (PlexoraLanguages)index : English;
        if (Supported.ContainsKey(_language)) return;
        Log.Warning($"Lanugage: {_language} is not supported! Changing to English!");
        _language = English;
    }

    public void OverrideLanguage(PlexoraLanguages language) => _language = language;

    public bool NoLocalizationKey(string key) => !_texts.ContainsKey(key);

    /// <summary>The values replace {1} to {5}. A placeholder without a value disappears.</summary>
    public string GetLocalizedText(string key, params string?[] values)
    {
        if (!_texts.TryGetValue(key, out var entry)) return $"NOT FOUND[{key}]";
        var text = Supported.GetValueOrDefault(_language)?.Invoke(entry) is { Length: > 0 } translated ? translated : entry.En ?? "";
        // With the single value "5", "{1} of {2}" becomes "5 of ", because replacing with null
        // removes the placeholder.
        for (var i = 0; i < Placeholders; i++) text = text.Replace($"{{{i + 1}}}", i < values.Length ? values[i] : null);
        // Turns a backslash followed by n or t, as typed in a document, into a real line break or
        // tab.
        return text.Replace(@"\n", "\n").Replace(@"\t", "\t");
    }
}
