/*
 * Draws sample items for one catalogue by weight, following the rules in its record. Roll counts
 * whole rolls and single picks apart, and CataloguePityRoll compares both counts. The counts live
 * in the entity, so callers share them by sharing the entity.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Gacha;

public sealed class GachaCatalogueEntity(GachaCatalogueId id, GachaCatalogueRecord record)
{
    private int _catalogueRolls;

    public GachaCatalogueId Id => id;

    public ItemContainer DefaultCost => record.DefaultCost;

    public ItemContainer FreeCost => record.FreeCost;

    public string Quota => record.Quota;

    public int FreeRolls => record.FreeRolls;

    public int FreeRollCooldown => record.FreeRollCooldown;

    public int PityRolls => record.PityRolls;

    public GachaCatalogueUIRecord UIRecord => record.UIRecord;

    public int TotalRolls { get; set; }

    public int CurrentPityRolls => TotalRolls % PityRolls;

    public bool PityRoll => CurrentPityRolls == 0;

    public bool CataloguePityRoll => PityRoll && _catalogueRolls % PityRolls == 0;

    /// <summary>Draws a sample on the client. It grants nothing.</summary>
    public List<ItemContainer> Roll()
    {
        TotalRolls++;
        List<ItemContainer> items = [];
        for (var i = 0; i < record.RarityCatalogueRolls; i++)
        {
            _catalogueRolls++;
            // Counted from zero, with 40 pity rolls and 3 picks a roll, roll 40 makes picks 118,
            // 119 and 120; 120 % 40 is 0, so the last one uses the pity catalogue.
            var catalogue = CataloguePityRoll ? record.PityCatalogue : Pick(record.RarityCatalogues, entry => entry.Weight).RarityCatalogue;
            if (Pick(catalogue?.Items ?? [], entry => entry.Weight).Item is { } item) items.Add(item);
        }
        return items;
    }

    /// <summary>
    /// Takes weights off the ticket until it is 0 or less: with weights 5 and 3, ticket 6 leaves 1,
    /// then -2, and picks the second entry. Without a match the default struct comes back, whose
    /// null content Roll skips.
    /// </summary>
    private static T Pick<T>(IReadOnlyList<T> entries, Func<T, int> weight) where T : struct
    {
        var ticket = Rng.Range(1, entries.Sum(weight) + 1);
        return entries.FirstOrDefault(entry => (ticket -= weight(entry)) <= 0);
    }
}
