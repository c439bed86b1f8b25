/*
 * Shows gear power, damage and health on the inventory screen, and lends a panel of the remaining
 * stats to a hint. Setup starts the subscriptions, and any change of power or of the two main
 * stats redraws all three labels. Pressing the button opens the hint, whose callbacks fill the
 * panel through ShowDetails and empty it through HideDetails. The player must have been spawned
 * before Setup runs, since the stats are read from his pawn.
 */
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits;
using Corvane.Traits.Stats;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.Power;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>Shows the power of the player's gear with his damage and health. A press lists his other stats in a hint.</summary>
public sealed class InventoryCombatPowerSlot : Component
{
    /// <summary>
    /// The rows now in the panel, kept so that HideDetails can return exactly those to the factory.
    /// </summary>
    private readonly List<UITextPair> _rows = [];
    private PlayerSpawner _playerSpawner = null!;
    private PowerService _power = null!;
    private UIManager _uiManager = null!;
    private UIFactory _factory = null!;
    private AssetReferenceRecord _references = null!;
    private Subscriptions _whileShown = null!;

    [Authored(Required = true)] private Label powerLabel = null!;
    [Authored(Required = true)] private InventoryPowerLabel damageLabel = null!;
    [Authored(Required = true)] private InventoryPowerLabel healthLabel = null!;
    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private Transform combatStatsPoint = null!;

    /// <summary>The hint borrows this panel, which holds one row for each stat.</summary>
    [Authored(Required = true)] private RectTransform combatStatsRectTransform = null!;

    [Authored(Required = true)] private UITextPair rowTemplate = null!;

    /// <summary>
    /// Looked up on each use, so it follows the spawner's current player. It fails if there is
    /// none.
    /// </summary>
    private PawnTraits Traits => _playerSpawner.Player!.Pawn.Entity.Traits;

    public void Construct(PlayerSpawner playerSpawner, PowerService power, UIManager uiManager, UIFactory factory, AssetManager assetManager)
    {
        (_playerSpawner, _power, _uiManager, _factory, _references) = (playerSpawner, power, uiManager, factory, assetManager.References);
        _whileShown = new Subscriptions(this);
    }

    /// <summary>Shows the stats, and follows them until the slot is hidden.</summary>
    public void Setup()
    {
        // Setup may run again without a hide in between, and the old handlers would otherwise fire
        // twice.
        _whileShown.Clear();
        _whileShown.Add(() => _power.OnChanged += ShowMainStats, () => _power.OnChanged -= ShowMainStats);
        // The stat objects are captured here, so clearing unsubscribes from the same ones even if
        // the spawner has another player by then.
        foreach (var stat in new[] { StatOf(damageLabel), StatOf(healthLabel) })
            _whileShown.Add(() => stat.OnValueUpdated += OnStatChanged, () => stat.OnValueUpdated -= OnStatChanged);
        ShowMainStats();
    }

    [Callable]
    public void OnClickStatsButton() => _uiManager.ShowHint(new HintUIRequest
    {
        Title = "Combat Power contribution",
        Position = combatStatsPoint.Position,
        PreferredWidth = 794,
        CustomContent = new HintUICustomContent { RectTransform = combatStatsRectTransform, OnShow = ShowDetails, OnHide = HideDetails },
        HintType = HintType.Brown,
        Button = button,
    });

    protected override void Disabling() => _whileShown.Clear();

    private static string Describe(StatEntity stat, StatUIRecord look)
    {
        // Some stats show only what was added to their base. With a value of 1.5 and a base of 1,
        // the bonus formatted is 0.5. A stat without a base modifier subtracts 0.
        var baseValue = look.subtractBaseValue ? stat.Modifiers.Get("base").FirstOrDefault()?.Value ?? 0 : 0;
        // The dash depends on the full value, not on the bonus: a stat that equals its base still
        // shows a formatted 0.
        return stat.Value == 0 ? "-" : look.FormatBonus(stat.Value - baseValue);
    }

    private StatEntity StatOf(InventoryPowerLabel label) => Traits.Handler.Stats.Get(label.StatRecord.Id)!;

    private void OnStatChanged(ValueEventArgs change) => ShowMainStats();

    private void ShowMainStats()
    {
        powerLabel.Text = $"{"Icon_13".ToSpriteTag()} {_power.Get(PowerCategory.Equipment).ToSuffixed(decimalPlaces: 1)}";
        ShowMainStat(damageLabel);
        ShowMainStat(healthLabel);
    }

    private void ShowMainStat(InventoryPowerLabel label)
    {
        var look = _references.GetStatUI(label.StatRecord.Id)!;
        // The cast drops the fraction, so 120.9 shows as 120. Both main stats need a UI record,
        // while ShowDetails just skips a stat that has none.
        label.UiTextPair.UITextPairRequest = new UITextPairRequest(look.title, $"{(int)StatOf(label).Value}", SpriteReference: look.sprite);
    }

    private void ShowDetails()
    {
        combatStatsRectTransform.Object.SetActive(true);
        foreach (var stat in Traits.Handler.Stats.Values)
        {
            // Leaves out the two stats that already have their own labels, and those without a UI
            // record.
            if (stat == StatOf(damageLabel) || stat == StatOf(healthLabel) || _references.GetStatUI(stat.Id) is not { } look) continue;
            var row = _factory.Spawn(rowTemplate, combatStatsRectTransform);
            row.UITextPairRequest = new UITextPairRequest(look.title, Describe(stat, look), SpriteReference: look.sprite);
            _rows.Add(row);
        }
    }

    private void HideDetails()
    {
        // The hint borrowed the panel, so it is taken back under this slot before it is hidden.
        combatStatsRectTransform.SetParent(Transform, keepWorld: false);
        combatStatsRectTransform.Object.SetActive(false);
        foreach (var row in _rows) _factory.Return(rowTemplate, row);
        // Without this, the next hide would return the same rows a second time.
        _rows.Clear();
    }
}
