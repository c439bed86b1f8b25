using System.Collections.Generic;
using Corvane.Utility;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;

namespace Tarnwick.Rewards;

/// <summary>How the server draws equipment, with the client's own records. Chances run from 0 to 1.</summary>
public sealed class RewardConfig
{
    public RarityRollConfig Rarities { get; set; } = new();

    public StarRollConfig Stars { get; set; } = new();

    public ModifierRollConfig Modifiers { get; set; } = new();

    /// <summary>By gacha: after how many draws a rarity is sure to come.</summary>
    public Dictionary<string, Dictionary<Rarity, int>> Pity { get; set; } = [];
}

public sealed class RarityRollConfig
{
    public Dictionary<Rarity, float> Equipment { get; set; } = [];
}

public sealed class StarRollConfig
{
    public Dictionary<Rarity, StarChance[]> Equipment { get; set; } = [];

    public sealed class StarChance
    {
        public int Star { get; set; }

        public float DropChance { get; set; }
    }
}

public sealed class ModifierRollConfig
{
    public EquipmentConfig Equipment { get; set; } = new();

    public sealed class EquipmentConfig
    {
        public Dictionary<ItemSetEntity, RarityModifiers[]> Sets { get; set; } = [];
    }

    public sealed class RarityModifiers
    {
        public Rarity Rarity { get; set; } = null!;

        /// <summary>By stat.</summary>
        public Dictionary<string, IntRange> Modifiers { get; set; } = [];
    }
}
