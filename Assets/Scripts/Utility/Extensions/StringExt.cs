using System;

namespace Tarnwick.Utility.Extensions;

/// <summary>Tags for labels.</summary>
public static class StringExt
{
    /// <summary>
    /// Shows a sprite within a text. A name such as "Item_40" holds its sheet before the separator.
    /// The arguments, such as a tint, go into the tag.
    /// </summary>
    public static string ToSpriteTag(this string spriteName, string separator = "_", string? arguments = null)
    {
        if (!string.IsNullOrEmpty(arguments)) arguments = $" {arguments}";
        var cut = separator.Length == 0 ? -1 : spriteName.IndexOf(separator, StringComparison.Ordinal);
        return cut < 0 ? $"<sprite=\"{spriteName}\"{arguments}>" : $"<sprite=\"{spriteName[..cut]}\"{arguments} name={spriteName}>";
    }

    /// <summary>Without a text it only opens the tag.</summary>
    public static string ToColorTag(this string colorCode, string? text = null) =>
        string.IsNullOrEmpty(text) ? $"<color=#{colorCode}>" : $"<color=#{colorCode}>{text}</color>";

    /// <inheritdoc cref="ToColorTag"/>
    public static string ToSizeTag(this string size, string? text = null) =>
        string.IsNullOrEmpty(text) ? $"<size={size}>" : $"<size={size}>{text}</size>";

    public static string Bold(this string text) => $"<b>{text}</b>";

    public static string Italic(this string text) => $"<i>{text}</i>";

    /// <summary>By a code such as "#A7F42A" or a name.</summary>
    public static string Color(this string text, string color) => $"<color={color}>{text}</color>";

    public static string Size(this string text, int size) => $"<size={size}>{text}</size>";

    public static string ApplyValidationColor(this string text, bool valid, string validColor, string invalidColor) =>
        text.Color(valid ? validColor : invalidColor);
}
