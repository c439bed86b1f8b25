/*
 * Builds the sprite tags and number texts for the workshop's views, without keeping state of its
 * own beyond one fixed tag.
 */
using System.Globalization;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Workshop;

/// <summary>Pieces of text that the workshop's views share.</summary>
public static class WorkshopTexts
{
    public static readonly string ExperienceIcon = "Item_40".ToSpriteTag();

    public static string Icon(IItemEntity item) => item.Sprite.Name.ToSpriteTag();

    /// <summary>
    /// At most two decimals, with a dot in every culture: 1.5 gives "1.5" and 2 gives "2".
    /// </summary>
    public static string Speed(float factor) => factor.ToString("0.##", CultureInfo.InvariantCulture);
}
