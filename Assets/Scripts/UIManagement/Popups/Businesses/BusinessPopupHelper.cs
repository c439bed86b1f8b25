using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Writes the rows and texts that several popups show about a business.</summary>
public sealed class BusinessPopupHelper(AssetManager assetManager, Inventory inventory, ILogger logger)
{
    private const string ClockSprite = "Item_31";

    public static string Format(float stat) => stat.ToString("0.##", CultureInfo.InvariantCulture);

    public static string DurationText(BusinessUpgradeDefinition upgrade) => $"{ClockSprite.ToSpriteTag()} {upgrade.Duration.ToTimer(offset: 0)}";

    public bool ParentBusinessRequirementsMet(BusinessEntity business, [NotNullWhen(false)] out BusinessEntity? unmetParentBusiness) =>
        (unmetParentBusiness = business.UnmetParent) is null;

    /// <summary>Returns the text that says which parent is too low, or null when all are high enough.</summary>
    public string? ParentRefusal(BusinessEntity business) =>
        ParentBusinessRequirementsMet(business, out var unmet) ? null : $"{unmet.Title} level {unmet.Level + 1} required";

    /// <summary>Names what the player is short of.</summary>
    public string CostRefusal(IEnumerable<ItemContainer> cost) => ResourceDeficitViewer.Refusal(inventory.Missing(cost));

    /// <summary>The row reads "Bakery ... 1/2", in red while the business is too low.</summary>
    public UITextPairRequest CreateParentBusinessRequirement(int requiredLevel, BusinessEntity business, Transform? parent = null)
    {
        var met = business.Level >= requiredLevel;
        var title = (met ? "FFFFFF" : assetManager.Data.UnavailableTextColorHex).ToColorTag(business.Title);
        var value = $"{business.Sprite.Name.ToSpriteTag()} {NeedText.Write(business.Level, requiredLevel)}";
        return new UITextPairRequest(title, value, parent, NotSatisfied: !met);
    }

    /// <summary>Adds a requirement row whose button leads to the business.</summary>
    public void AddRequirement(RequirementList list, int requiredLevel, BusinessEntity business)
    {
        list.Add(assetManager.References.BusinessUpgradeRequirementPrefab, Write(), Write).Business = business;

        UITextPairRequest Write() => CreateParentBusinessRequirement(requiredLevel, business);
    }

    /// <summary>Adds a row for each current stat. The callback gets the stat's id and value, and returns its text or null to leave it out.</summary>
    public void AddStats(RequirementList list, BusinessEntity business, Func<string, float, string?> write)
    {
        foreach (var (id, value) in business.Stats.Current.Where(stat => stat.Key != "max-level").OrderByDescending(stat => stat.Key, StringComparer.Ordinal))
        {
            if (assetManager.References.GetStatUI(id) is not { } look) logger.Error("Missing statRecordUIData for " + id);
            else if (write(id, value) is { } text) list.Add(new UITextPairRequest(look.title, text, SpriteReference: look.sprite));
        }
    }
}
