using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Misc;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>Toggles that select all pieces of a rarity or a number of stars at once.</summary>
public sealed class BoostScreenInventoryFilter : Component
{
    [Authored] private StarToggle[] starToggles = [];
    [Authored] private RarityToggle[] rarityToggles = [];
    [Authored] private float dimmedAlpha = 0.25f;

    /// <summary>Raised with the position of the toggle that changed.</summary>
    public event Action<Vector3>? FilterValuesHaveChanged;

    private IEnumerable<FadableToggle> Toggles => starToggles.Select(star => star.View).Concat(rarityToggles.Select(rarity => rarity.View));

    /// <summary>A piece must match one toggle of each kind that has any turned on. With all toggles off, nothing passes.</summary>
    public bool ItemFilterPassed(EquipmentItemEntity item) =>
        Toggles.Any(view => view.Toggle.IsOn) && MatchesRarity(item)
        && (!starToggles.Any(star => star.View.Toggle.IsOn) || starToggles.Any(star => star.View.Toggle.IsOn && star.Stars == item.Stars));

    /// <summary>Dims the star toggles that would select nothing.</summary>
    public void FilterStarFilters(IReadOnlyList<EquipmentItemEntity> candidates)
    {
        foreach (var star in starToggles) star.View.Fade(candidates.Any(item => item.Stars == star.Stars && MatchesRarity(item)) ? 1 : dimmedAlpha);
    }

    /// <summary>Raises no events.</summary>
    public void TurnOffAllToggles()
    {
        foreach (var view in Toggles) view.Toggle.Set(false, notify: false);
    }

    protected override void Waking()
    {
        foreach (var view in Toggles) view.Toggle.OnChanged.Add(_ => FilterValuesHaveChanged.TryInvoke(view.Transform.Position));
    }

    private bool MatchesRarity(EquipmentItemEntity item) =>
        !rarityToggles.Any(rarity => rarity.View.Toggle.IsOn) || rarityToggles.Any(rarity => rarity.View.Toggle.IsOn && rarity.Rarity == item.Rarity);

    [Authored]
    private struct StarToggle
    {
        public FadableToggle View { get; set; }
        public int Stars { get; set; }
    }

    [Authored]
    private struct RarityToggle
    {
        public FadableToggle View { get; set; }
        public Rarity Rarity { get; set; }
    }
}
