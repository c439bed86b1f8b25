using System;
using System.Globalization;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.UIManagement.Popups.Refuel;

/// <summary>The fuel price on the buttons that start a run.</summary>
public static class EnergyCostText
{
    /// <summary>Returns the icon and the amount of the first line. The amount is red while the player is short, and a free start has neither.</summary>
    public static (string Icon, string Amount) Describe(ItemContainer[] cost, AssetDataRecord colors)
    {
        if (cost is not [{ Item: { } energy } line, ..]) return ("", "");
        var amount = line.Amount.ToString(CultureInfo.InvariantCulture);
        return (energy.Sprite.Name.ToSpriteTag(), cost.Affordable() ? amount : colors.UnavailableTextColorHex.ToColorTag(amount));
    }

    /// <summary>Calls the handler whenever the player's amount of one of the energies changes.</summary>
    public static void AddEnergies(this Subscriptions subscriptions, ItemContainer[] cost, Action handler)
    {
        foreach (var line in cost) subscriptions.Add(() => line.Item?.OnUpdate += OnUpdate, () => line.Item?.OnUpdate -= OnUpdate);

        void OnUpdate(IItemEntity energy) => handler();
    }
}
