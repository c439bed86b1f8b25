/*
 * Shows a component's current stats, each with the gain that its upgrade brings. The manager pairs
 * the stats with their looks, switches on as many rows as it needs and sets each one up. A row
 * keeps its look, so that a press can open a hint with the matching title and description.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Businesses.Components;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Hints;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>One stat of the selected component. A press explains the stat.</summary>
public sealed class BusinessComponentModifierUI : UITextPair
{
    private const float HintWidth = 498;

    private UIManager _uiManager = null!;
    /// <summary>
    /// Setup fills this, so it must run before the hint can be opened.
    /// </summary>
    private StatUIRecord _statUIRecord = null!;

    [Authored(Required = true)] private Button button = null!;

    public void Construct(UIManager uiManager) => _uiManager = uiManager;

    public void Setup(StatUIRecord statUIRecord, float value, float gain)
    {
        _statUIRecord = statUIRecord;
        // A gain of 0 adds no text, so the row shows the value alone.
        var gainText = gain == 0 ? "" : $" +{statUIRecord.Format(gain)}".Color(ColorConstants.BUTTON_GREEN);
        UITextPairRequest = new UITextPairRequest(statUIRecord.title, statUIRecord.Format(value) + gainText, SpriteReference: statUIRecord.sprite);
    }

    [Callable]
    public void OnClickHint() => _uiManager.ShowHint(
        new HintUIRequest(_statUIRecord.title, _statUIRecord.description, PreferredWidth: HintWidth, GlowActivated: true, Button: button));
}

/// <summary>Fills a fixed set of stat rows. Stats beyond the last row, and those without a look, are left out.</summary>
public sealed class BusinessComponentModifierUIManager : CanvasComponent
{
    private AssetManager _assetManager = null!;

    [Authored] private BusinessComponentModifierUI[] businessComponentModifierUis = [];

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void SetupBusinessComponentModifierUIs(BusinessComponentEntity entity)
    {
        // Stats without a look are dropped before the count is taken, so they neither use up a row
        // nor leave a gap.
        var stats = entity.CurrentStats.Select(stat => (Id: stat.Key, stat.Value, Look: _assetManager.References.GetStatUI(stat.Key)))
            .Where(stat => stat.Look is not null).ToArray();
        SetModifierUIsActive(stats.Length);
        // Zip stops at the shorter side: five stats on four rows fill four, and three stats leave
        // the fourth row hidden and untouched. A stat that UpgradeStats lacks falls back to its
        // current value, which makes the gain 0; 10 now and 12 after the upgrade give 2.
        foreach (var (row, stat) in businessComponentModifierUis.Zip(stats))
            row.Setup(stat.Look!, stat.Value, entity.UpgradeStats.GetValueOrDefault(stat.Id, stat.Value) - stat.Value);
    }

    /// <summary>
    /// A count of 0 hides all rows, and a count above the number of rows shows them all.
    /// </summary>
    public void SetModifierUIsActive(int modifierCount)
    {
        foreach (var (index, row) in businessComponentModifierUis.Index()) row.Object.SetActive(index < modifierCount);
    }
}
