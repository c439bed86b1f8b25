/*
 * Writes a drop chance into each label of a table that pairs star counts with labels.
 */
using System.Globalization;
using System.Linq;
using Engine;
using Tarnwick.Rewards;

namespace Tarnwick.UIManagement.Popups.GachaCatalogueInfo;

[Authored]
public record struct GachaStarsPercent(int Stars, Label PercentLabel);

/// <summary>The table of star chances inside a hint.</summary>
public sealed class GachaStarsDescription : CanvasComponent
{
    [Authored(Required = true)] private GachaStarsPercent[] gachaStarsPercent = [];

    /// <summary>
    /// Doesn't scale its input: 12.34 becomes "12.3%", whatever the player's culture.
    /// </summary>
    public static string Percent(float percent) => percent.ToString("0.0", CultureInfo.InvariantCulture) + "%";

    public void SetStarChances(StarRollConfig.StarChance[] starChances)
    {
        // Chances are fractions here, so 0.25 reads "25.0%". A star count without an entry reads
        // "0.0%".
        foreach (var (stars, label) in gachaStarsPercent)
            label.Text = Percent((starChances.FirstOrDefault(chance => chance.Star == stars)?.DropChance ?? 0) * 100);
    }
}
