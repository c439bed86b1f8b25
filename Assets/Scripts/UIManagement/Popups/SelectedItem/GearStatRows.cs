using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The power and the stats of a piece of gear, each with a green gain beside it.</summary>
public sealed class GearStatRows : Component
{
    private const string COMBAT_POWER_ID = "power";

    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private Label power = null!;
    [Authored] private UITextPair[] stats = [];

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    /// <summary>Shows each stat as it was at level 1, and what the piece has gained since.</summary>
    public void ShowGrowth(EquipmentItemEntity piece)
    {
        power.Text = Look(COMBAT_POWER_ID).Format(piece.Power);
        ShowRows(piece, piece.GetStats(1), piece.Stats);
    }

    /// <summary>Shows each stat as it is, and what the piece would gain at a higher level.</summary>
    public void ShowPreview(EquipmentItemEntity piece, int level)
    {
        var raised = piece.GetStats(level);
        power.Text = Describe(Look(COMBAT_POWER_ID), piece.Power, Amount(raised, COMBAT_POWER_ID));
        ShowRows(piece, piece.Stats, raised);
    }

    // The server drops the fraction of every stat.
    private static int Amount(IReadOnlyDictionary<string, StatModifier> values, string id) => (int)(values.GetValueOrDefault(id)?.Value.Value ?? 0);

    private static string Describe(StatUIRecord look, int from, int to) => $"{look.Format(from)} {GearTexts.Gain(look, to - from)}".TrimEnd();

    private StatUIRecord Look(string id) => _assetManager.References.GetStatUI(id) ?? throw new ContentException($"The stat {id} has no StatUIRecord.");

    private void ShowRows(EquipmentItemEntity piece, IReadOnlyDictionary<string, StatModifier> from, IReadOnlyDictionary<string, StatModifier> to)
    {
        var ids = piece.Stats.Keys.Where(id => id != COMBAT_POWER_ID).ToList();
        for (var i = 0; i < stats.Length; i++)
        {
            stats[i].Object.SetActive(i < ids.Count);
            if (i >= ids.Count) continue;
            var look = Look(ids[i]);
            var value = Describe(look, Amount(from, ids[i]), Amount(to, ids[i]));
            stats[i].UITextPairRequest = new UITextPairRequest { Title = look.title, Value = value, SpriteReference = look.sprite };
        }
    }
}
