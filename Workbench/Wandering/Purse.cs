/*
 * Compares the currency counts of two successive checks and accepts a loss only if it equals a
 * number noted at a press. NotePress has to come before the click, while the labels still show the
 * price. Check then replaces the remembered counts and uses up the prices that explain a loss.
 * After Forget the next check only takes new counts.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Engine;
using Tarnwick.Economy;
using Tarnwick.UIManagement.Popups;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Watches that money falls only by a price that a pressed button or its popup has shown.</summary>
internal sealed partial class Purse
{
    /// <summary>The played seconds in which a pressed price may be taken.</summary>
    private const int Memory = 60;

    /// <summary>
    /// Holds one entry for each press, so a price of 40 pressed twice covers two losses of 40.
    /// </summary>
    private readonly List<(long Price, double Until)> _prices = [];
    private Dictionary<string, long> _money = [];

    public void NotePress(Transform button, int times)
    {
        var view = button.Object.GetInParents<UIPopup>()?.Object ?? button.Object;
        var texts = view.GetAllInChildren<Label>().Where(label => label.Object.ActiveInHierarchy).Select(label => label.PlainText);
        foreach (var text in texts)
            foreach (Match number in Number().Matches(text))
                for (var i = 0; i < times; i++) _prices.Add((Read(number.Value), Time.RealNow + Memory));
    }

    public void Forget()
    {
        _money.Clear();
        _prices.Clear();
    }

    /// <summary>Returns what is wrong, or null.</summary>
    public string? Check()
    {
        _prices.RemoveAll(price => price.Until < Time.RealNow);
        // The old counts stay until an inventory is loaded, and the next comparison spans the gap.
        if (Get<Inventory>() is not { Loaded: true } inventory) return null;
        var before = _money;
        _money = inventory.Entity.Currencies.ToDictionary(currency => currency.Id.RecordId, currency => currency.Count);
        // From 500 to 435 the loss is 65, which noted prices of 40 and 25 don't cover: sums aren't
        // tried.
        foreach (var (id, count) in _money)
            if (before.GetValueOrDefault(id, count) - count is > 0 and var loss && !Paid(loss))
                return $"{loss} {id} went, and nothing that was pressed had shown that price, but {string.Join(", ", _prices.Select(price => price.Price))}.";
        return null;
    }

    private bool Paid(long loss)
    {
        var index = _prices.FindIndex(price => price.Price == loss);
        if (index < 0) return false;
        _prices.RemoveAt(index);
        return true;
    }

    private static long Read(string number) => long.Parse(number.Replace(",", "", StringComparison.Ordinal), CultureInfo.InvariantCulture);

    /// <summary>
    /// Finds 1200 in "1,200", but 3 and 10 in "3/10".
    /// </summary>
    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Number();
}
