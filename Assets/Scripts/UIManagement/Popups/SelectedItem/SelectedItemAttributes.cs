/*
 * Spreads the attributes of a piece over a fixed number of authored rows, matched by index. Build
 * sets up each row again on every call, so rows can go from filled to empty when another piece is
 * shown.
 */
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The bonuses that were rolled for a piece. Rows without a bonus are dimmed.</summary>
public sealed class SelectedItemAttributes : Component
{
    private AssetManager _assetManager = null!;

    [Authored] private UITextPair[] uiTextPairs = [];
    [Authored(Required = true)] private Sprite starFullUI = null!;
    [Authored(Required = true)] private Sprite starEmptyUI = null!;
    [Authored] private float emptyAlpha = 0.4f;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void Build(EquipmentItemEntity item)
    {
        var attributes = item.Attributes.Values.ToList();
        for (var i = 0; i < uiTextPairs.Length; i++)
        {
            // Null for a row past the last attribute and also for a stat without a UI record; both
            // get the dashes. With 4 rows and 2 attributes, rows 0 and 1 are filled and 2 and 3
            // dimmed.
            var look = i < attributes.Count ? _assetManager.References.GetStatUI(attributes[i].Stat.Id) : null;
            uiTextPairs[i].CanvasGroup!.Alpha = look is null ? emptyAlpha : 1;
            uiTextPairs[i].UITextPairRequest = look is null
                ? new UITextPairRequest { Title = "-", Value = "-", Sprite = starEmptyUI }
                : new UITextPairRequest { Title = look.title, Value = $"+{look.FormatBonus(attributes[i].Value.Value)}", Sprite = starFullUI };
        }
    }
}
