using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace GameServer.Core;

/// <summary>The text of one file of game data, and where in it something stands.</summary>
internal sealed partial class DataFile(string path)
{
    public static readonly JsonDocumentOptions Options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public string Name { get; } = Path.GetFileName(path);
    public byte[] Text { get; } = File.ReadAllBytes(path);

    /// <summary>A line for the author, who looks for the place by its line.</summary>
    /// <param name="where">A path such as config.items.eq-watch.count. An entry of a list is named by its number or its id.</param>
    public string Mistake(string where, string what)
    {
        where = where.TrimStart('$', '.');
        return $"{Name}:{Line(Steps(where))}: {(where == "" ? "" : where + ": ")}{what}";
    }

    public string Mistake(JsonException syntax) => $"{Name}:{syntax.LineNumber + 1}: {syntax.Message.Split(" LineNumber: ")[0]}";

    public static string[] Steps(string where) => Step().Matches(where).Select(step => step.Groups["name"].Value).ToArray();

    /// <summary>The line of the place, or of the last step towards it that exists.</summary>
    private int Line(string[] steps)
    {
        var reader = new Utf8JsonReader(Text, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        reader.Read();
        var place = reader.TokenStartIndex;
        foreach (var step in steps)
            if (!(reader.TokenType == JsonTokenType.StartArray ? EnterList(ref reader, step, ref place) : EnterObject(ref reader, step, ref place))) break;
        return Text.AsSpan(0, (int)place).Count((byte)'\n') + 1;
    }

    private static bool EnterObject(ref Utf8JsonReader reader, string step, ref long place)
    {
        if (reader.TokenType != JsonTokenType.StartObject) return false;
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var (found, start) = (reader.ValueTextEquals(step), reader.TokenStartIndex);
            reader.Read();
            if (found)
            {
                place = start;
                return true;
            }
            reader.Skip();
        }
        return false;
    }

    private static bool EnterList(ref Utf8JsonReader reader, string step, ref long place)
    {
        var number = int.TryParse(step, NumberStyles.None, CultureInfo.InvariantCulture, out var asked) ? asked : -1;
        for (var i = 0; reader.Read() && reader.TokenType != JsonTokenType.EndArray; i++)
        {
            if (i == number || IsCalled(reader, step))
            {
                place = reader.TokenStartIndex;
                return true;
            }
            reader.Skip();
        }
        return false;
    }

    /// <summary>Whether this entry is the text, or an object with the text as its id.</summary>
    private static bool IsCalled(Utf8JsonReader entry, string id)
    {
        long ignored = 0;
        if (entry.TokenType == JsonTokenType.StartObject) EnterObject(ref entry, "id", ref ignored);
        return entry.TokenType == JsonTokenType.String && entry.ValueTextEquals(id);
    }

    [GeneratedRegex(@"\['(?<name>[^']*)'\]|\[(?<name>\d+)\]|(?<name>[^.\[\]]+)")]
    private static partial Regex Step();
}
