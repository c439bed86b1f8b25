/*
 * Fills a cell that has no item with a background, whose template is chosen by type from an
 * authored record. The copy is borrowed through the pool, and _background is null while none is
 * out. Rebuild takes the default type only if nothing is shown yet, and gives the copy back once
 * the cell has an item. Construct must run before SetType, which needs the borrower.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows a free place while the cell has no item. A chosen type stays until the cell gets an item.</summary>
public sealed class EmptyItemModule : ItemElementModule
{
    private AssetManager _assetManager = null!;
    private Borrowed<ItemElementEmptyBackground>? _borrowed;
    private ItemElementEmptyBackground? _background;

    [Authored(Required = true)] private Transform emptyBackgroundParent = null!;
    [Authored(Required = true)] private ItemElementEmptyModuleRecord emptyModuleRecord = null!;

    public enum Type
    {
        Default = 0,
        Heist = 1,
        Inventory = 2,
    }

    protected override bool OnByDefault => true;

    public void Construct(PoolManager poolManager, AssetManager assetManager)
    {
        _assetManager = assetManager;
        // A second call keeps the first borrower, so a copy that is out still goes back through
        // the one that took it.
        _borrowed ??= new Borrowed<ItemElementEmptyBackground>(poolManager);
    }

    public void SetType(Type type)
    {
        // Gives back the current copy first, since _background can track only one.
        Disable();
        var template = emptyModuleRecord.GetTemplate(type);
        _background = _borrowed!.Take(template, emptyBackgroundParent, Vector2.Zero);
        _background.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        // The icon comes from the template and not from the copy, which may still carry a slot
        // icon from an earlier use.
        ShowIcon(template.Icon.Sprite);
    }

    /// <summary>The cell must be empty.</summary>
    public void SetEquipmentIcon(PawnEquipmentSlot equipmentSlot) =>
        ShowIcon(_assetManager.References.ItemEquipSlotConfigRecord.GetEquipSlotSprite(equipmentSlot, false));

    public override void Rebuild()
    {
        if (ItemElement.ItemEntity is not null) Disable();
        else if (_background is null) SetType(Type.Default);
    }

    public override void Disable()
    {
        // Before Construct there is no borrower, and the call only clears the field.
        _borrowed?.Return();
        _background = null;
    }

    /// <summary>
    /// A null sprite turns the icon off, and a later sprite turns it on again.
    /// </summary>
    private void ShowIcon(Sprite? sprite) => (_background!.Icon.Sprite, _background.Icon.Enabled) = (sprite, sprite is not null);
}

/// <summary>The look of a free place.</summary>
public sealed class ItemElementEmptyBackground : CanvasComponent
{
    [Authored(Required = true)] public Image Icon { get; private set; } = null!;
}

public sealed class ItemElementEmptyModuleRecord : Asset
{
    [Authored] private TypeSettings[] settings = [];

    /// <summary>
    /// The settings are structs, so a type without an entry yields a default value with a null
    /// template. A missing entry and an entry without a template therefore end in the same
    /// exception.
    /// </summary>
    public ItemElementEmptyBackground GetTemplate(EmptyItemModule.Type type) =>
        settings.FirstOrDefault(setting => setting.Type == type).BackgroundTemplate
        ?? throw new InvalidOperationException($"{Name} has no background of the type {type}");

    [Authored]
    public struct TypeSettings
    {
        public EmptyItemModule.Type Type;
        public ItemElementEmptyBackground? BackgroundTemplate;
    }
}
