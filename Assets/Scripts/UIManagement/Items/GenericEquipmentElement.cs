/*
 * Draws a rarity's background on a button and, on a click, shows a hint that names gear of that
 * rarity. Construct must run before Rebuild, which finds the record by its id and stores the
 * rarity that the click handler later reads. Until a Rebuild has stored one, a click does nothing.
 */
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Misc;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Hints;

namespace Tarnwick.UIManagement.Items;

/// <summary>A cell that stands for some piece of equipment of a rarity, when the item itself is not known yet.</summary>
public sealed class GenericEquipmentElement : CanvasComponent
{
    private UIManager _uiManager = null!;
    private AssetManager _assetManager = null!;
    private Rarity? _rarity;

    [Authored(Required = true)] private Button button = null!;
    [Authored(Required = true)] private Image backgroundImage = null!;

    public void Construct(UIManager uiManager, AssetManager assetManager) => (_uiManager, _assetManager) = (uiManager, assetManager);

    public void Rebuild(string rarityId)
    {
        var record = _assetManager.References.ItemRarityConfigRecord.FindRarityRecordByID(rarityId);
        _rarity = record.Rarity;
        // A record without a sprite leaves the image that is already there.
        backgroundImage.Sprite = record.ResourceBackgroundSprite ?? backgroundImage.Sprite;
    }

    [Callable]
    public void OnButtonClick()
    {
        // Fails for a null rarity, a null key and an empty key alike; "epic" splits into 'e' and
        // "pic" and becomes "Epic Gear".
        if (_rarity?.TitleKey is not [var first, .. var rest]) return;
        var title = $"{char.ToUpperInvariant(first)}{rest} Gear";
        _uiManager.ShowHint(new HintUIRequest(title, HintPivotType: HintPivotType.Horizontal, GlowActivated: true, Button: button));
    }

    public void SetScale(Vector3 scale) => Transform.LocalScale = scale;

    public void SetFeedbackScaleSize(Vector3 feedbackScaleSize) => button.SetFeedbackScale(feedbackScaleSize);

    public void ResetFeedbackScaleSize() => button.ResetToDefaults();
}
