using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Equipment;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows the slot in which a piece of equipment is worn.</summary>
public sealed class TypeModule : ItemElementModule
{
    private AssetManager _assetManager = null!;
    private bool _active;

    [Authored(Required = true)] private Image icon = null!;

    protected override bool OnByDefault => true;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public override void Initialize()
    {
        base.Initialize();
        _active = true;
    }

    public void SetActive(bool value)
    {
        _active = value;
        Rebuild();
    }

    public override void Rebuild()
    {
        var item = _active ? ItemElement.ItemEntity as EquipmentItemEntity : null;
        icon.Enabled = item is not null;
        if (item is not null) icon.Sprite = _assetManager.References.ItemEquipSlotConfigRecord.GetEquipSlotSprite(item.Slot, true);
    }

    public override void Disable() => icon.Enabled = false;
}

/// <summary>Shows the sign of the first set that a piece of equipment belongs to, if it has one.</summary>
public sealed class SetModule : ItemElementModule
{
    [Authored(Required = true)] private Image icon = null!;

    protected override bool OnByDefault => true;

    public override void Rebuild()
    {
        icon.Sprite = (ItemElement.ItemEntity as EquipmentItemEntity)?.Sets?.Values.FirstOrDefault()?.Sprite;
        icon.Enabled = icon.Sprite is not null;
    }

    public override void Disable() => icon.Enabled = false;
}

/// <summary>Shows the stars of a piece of equipment.</summary>
public sealed class StarModule : ItemElementModule
{
    /// <summary>Each child is one star.</summary>
    [Authored(Required = true)] private Transform stars = null!;

    public override void Rebuild() => Show(Enabled && ItemElement.ItemEntity is EquipmentItemEntity item ? item.Stars : 0);

    public override void Disable() => Show(0);

    private void Show(int count)
    {
        for (var i = 0; i < stars.Children.Count; i++) stars.Children[i].Object.TrySetActive(i < count);
    }
}

/// <summary>Shows the level of a piece of equipment, or a text that the owner sets for any item.</summary>
public sealed class TitleModule : ItemElementModule
{
    private string? _customText;

    [Authored(Required = true)] private Label levelText = null!;
    [Authored] private string lvlTextSize = "38";

    public override void Initialize()
    {
        base.Initialize();
        _customText = null;
    }

    /// <param name="colorCode">Six hex digits without "#", or blank for the label's own colour.</param>
    public void SetText(string text, string? colorCode = null, string customTextSize = "38")
    {
        _customText = $"<size={customTextSize}>{(string.IsNullOrWhiteSpace(colorCode) ? "" : $"<color=#{colorCode}>")}{text}";
        Enable();
        Rebuild();
    }

    public override void Rebuild()
    {
        var item = Enabled ? ItemElement.ItemEntity : null;
        var text = item is null ? null : _customText ?? (item is EquipmentItemEntity gear ? $"lvl <size={lvlTextSize}>{gear.Level}" : null);
        levelText.Enabled = text is not null;
        if (text is not null) levelText.Text = text;
    }

    public override void Disable() => levelText.Enabled = false;
}
