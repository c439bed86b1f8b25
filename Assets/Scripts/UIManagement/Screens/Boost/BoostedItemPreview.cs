using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Equipment;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>The level and experience that a piece would have after burning other pieces.</summary>
public sealed class BoostedItemPreview(EquipmentItemEntity item, IEnumerable<EquipmentItemEntity> itemsToBurn)
{
    public int ExperienceGain { get; } = itemsToBurn.Sum(burned => burned.ExperienceGain);

    /// <summary>The experience over all levels. What exceeds the top level is lost.</summary>
    public int TotalExperience => Math.Min(item.Experience + ExperienceGain, item.MaxExperience);

    public int Level => TotalExperience / EquipmentItemEntity.EXPERIENCE_PER_LEVEL + 1;

    public bool Maxed => Level >= item.MaxLevel;
}
