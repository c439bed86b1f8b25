using System;
using System.Collections.Generic;
using Corvane.Traits.Formulas;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools.Skins;
using Tarnwick.Server.Inventory;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Tools;

[Flags]
public enum ToolOptions
{
    None = 0,

    /// <summary>The tool hangs on the pawn's back while it is not in use.</summary>
    AutoHolster = 1,
}

/// <summary>What the server says of an owned tool.</summary>
public readonly record struct ToolItemEntityPatchRequest(int Level, IReadOnlyDictionary<string, StatModifier> Stats);

/// <summary>What a pawn holds in its main hand, to gather and to fight.</summary>
public sealed class ToolItemEntity : EquipableEntity
{
    private const int PowerPerLevel = 10;

    private readonly ToolItemRecord _record;
    private int _level = 1;

    public ToolItemEntity(ItemDescription about, ToolItemRecord record, InventoryItemPayload definition, IReadOnlyDictionary<string, StatModifier> baseStats)
        : base(about, definition, baseStats)
    {
        _record = record;
        Options = definition.Number("never_holster") == 0 ? ToolOptions.AutoHolster : ToolOptions.None;
        Modifiers = [.. baseStats.Values];
        Power = PowerPerLevel;
    }

    public ToolOptions Options { get; }
    public required FormulaEntity DamageFormula { get; init; }
    public override int Level => _level;
    public override AssetReference Template => _record.Template;
    public ToolSkinRecord[] Skins => _record.Skins;

    /// <summary>A level without a skin of its own shows the nearest one.</summary>
    public ToolSkinRecord Skin => Skins[Math.Clamp(Level, 1, Skins.Length) - 1];

    public override AssetReference Sprite => Skin.Sprite;

    /// <summary>Computes the damage to resource nodes at a level.</summary>
    public float CalculateDamage(int level)
    {
        var parameters = new Dictionary<string, float> { ["base"] = BaseStats.Values.Value("rss-damage"), ["level"] = level };
        return DamageFormula.Evaluate(new FormulaEvaluationBuilder(null, null, parameters)).Value;
    }

    public void Patch(ToolItemEntityPatchRequest request)
    {
        Modifiers = [.. request.Stats.Values];
        if (request.Level == _level) return;
        (_level, Power) = (request.Level, request.Level * PowerPerLevel);
        RaiseUpgrade();
    }
}
