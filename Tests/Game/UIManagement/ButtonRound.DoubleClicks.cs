using System.Collections.Generic;
using System.Numerics;
using Gallery;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.Tests.UIManagement;

// The server on this computer answers between the two presses of a double click, and the second one meets what the first has brought up.
internal sealed partial class ButtonRound
{
    /// <summary>About 0.15 s from one click to the next.</summary>
    private const int FramesBetweenClicks = 6;

    /// <summary>Enough to pay for anything twice.</summary>
    private const string Plenty = """

        have cur-money 900000; have cur-goldcoin 90000; have cur-ticket 900; have cur-campaigncoin 9000
        have res-wood 900; have res-scrap 900; have res-stone 900; have res-planks 900; have res-steel 900; have res-asphalt 900
        """;

    /// <summary>What one press has taken, by the name of each button that may cost something.</summary>
    private readonly Dictionary<string, string> _prices = [];

    private void NotePrice(string name, Wealth? had, Vector2 place)
    {
        var price = Wealth.Take()?.SpentSince(had) ?? "";
        if (price != "" || ButtonAt(place)?.Get<Button>() is { IgnoresDoubleClicks: true }) _prices[name] = price;
    }

    private void DoubleClickWhatMayCost(LiveView view)
    {
        foreach (var (name, price) in _prices)
        {
            var paid = Spend(view, name, clicks: 2);
            // The price may have been refused to a player who had less.
            if (paid != price && Spend(view, name, clicks: 1) is var once && paid != once)
                _faults.Add($"A double click on {name} in {view.Name} takes {paid}, and one press takes {(once == "" ? "nothing" : once)}");
        }
        _prices.Clear();
    }

    private string Spend(LiveView view, string name, int clicks)
    {
        Open(view, Plenty);
        // A card that has just slid in takes no press for a moment, so the way there may need a second try.
        if (!Reach(name) && !Reach(name))
        {
            _faults.Add($"{name} in {view.Name} isn't there for a player who has plenty");
            return "";
        }
        Seconds(1);
        var (had, place) = (Wealth.Take(), CenterOf(Find(name)!));
        for (var click = 0; click < clicks; click++)
        {
            if (click > 0) Frames(FramesBetweenClicks);
            Click(place);
        }
        Settle();
        NoteErrors($"A double click on {name} in {view.Name}");
        return Wealth.Take()?.SpentSince(had) ?? "";
    }
}
