using System.Linq;
using System.Text.RegularExpressions;
using Engine;

namespace Workbench;

public static partial class Driver
{
    /// <summary>One line for each visible text that is cut off or shows what a player shouldn't see.</summary>
    public static string[] TextFaults() =>
        [.. from label in VisibleLabels() let fault = FaultOf(label) where fault is not null select $"{ObjectPath.Of(label.Transform)} {fault}: {label.Text}"];

    // A label with TextFit.Ellipsis is meant to end in dots.
    private static string? FaultOf(Label label) =>
        label is { Fit: TextFit.Shrink, IsCut: true } ? "is cut"
        : label.PlainText.Contains(Label.MissingSprite) ? "names a sprite that doesn't exist"
        : RawTag().IsMatch(label.PlainText) ? "shows a raw tag"
        : RawId().IsMatch(label.PlainText) ? "shows an id"
        : null;

    [GeneratedRegex(@"</?[a-zA-Z#][^<>]*>|\{\w+(:[^}]*)?\}")]
    private static partial Regex RawTag();

    [GeneratedRegex(@"\b(cur|res|eq|veh|en|con|rec|bus|bc|lvl)-[a-z]+|\bAssetKey_")]
    private static partial Regex RawId();
}
