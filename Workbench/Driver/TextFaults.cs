using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;

namespace Workbench;

public static partial class Driver
{
    /// <summary>One line for each visible text that is cut off, lies on another or shows what a player shouldn't see.</summary>
    public static string[] TextFaults() =>
    [
        .. from label in VisibleLabels() let fault = FaultOf(label) where fault is not null select $"{ObjectPath.Of(label.Transform)} {fault}: {label.Text}",
        .. VisibleLabels().GroupBy(ViewOf).Where(view => view.Key is not null).SelectMany(Collisions),
    ];

    /// <summary>The list, popup or screen that the text belongs to. A popup may cover the texts of its screen, and a list scrolls.</summary>
    private static Component? ViewOf(Label label) =>
        Parents(label.Transform).Select(at => (Component?)at.Get<ScrollView>() ?? (Component?)at.Get<UIPopup>() ?? at.Get<UIScreen>())
            .FirstOrDefault(view => view is not null);

    private static IEnumerable<string> Collisions(IEnumerable<Label> view)
    {
        var texts = view.Select(label => (Label: label, Box: TextBox(label).Grow(-1))).ToList();
        return
            from pair in texts.SelectMany((text, index) => texts.Skip(index + 1).Select(other => (Lower: text, Upper: other)))
            where pair.Upper.Box.Overlaps(pair.Lower.Box)
            let places = $"{ObjectPath.Of(pair.Upper.Label.Transform)} lies on {ObjectPath.Of(pair.Lower.Label.Transform)}"
            select $"{places}: {pair.Upper.Label.Text} | {pair.Lower.Label.Text}";
    }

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
