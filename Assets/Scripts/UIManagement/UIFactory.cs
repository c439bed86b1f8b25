using System;
using System.Linq;
using Corvane.PoolManagement;
using Corvane.UI3DPreview;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Creates the cells, rows and other pieces that views build at run time. Every piece comes with its services injected.</summary>
public sealed class UIFactory(Container container, AssetManager assetManager, PoolManager poolManager)
{
    private int _itemElementIndex;

    private AssetReferenceRecord Templates => assetManager.References;

    /// <summary>Takes an active copy of any template from its pool. Give it back with <see cref="Return"/>.</summary>
    public T Spawn<T>(T template, Transform? parent = null) where T : Component => Activate(Take(template), parent);

    public void Return<T>(T template, T instance) where T : Component
    {
        // When the program ends, the pools may be destroyed before the views.
        if (poolManager.IsAlive()) poolManager.Return(template, instance);
    }

    public LoadablePreview CreateLoadablePreview(LoadablePreview template) => container.Instantiate(template);

    public Preview CreatePreview(Preview template) => container.Instantiate(template);

    public Button Create(Button template) => container.Instantiate(template);

    public LoadableImage Create(LoadableImage template) => container.Instantiate(template);

    public UITextPair Create(UITextPairRequest pairRequest)
    {
        var pair = Spawn(Templates.UITextPair, pairRequest.Parent);
        pair.CanvasGroup?.Alpha = 1;
        pair.UITextPairRequest = pairRequest;
        return pair;
    }

    /// <summary>The cell is empty and has only its default modules on, whatever its last owner did with it.</summary>
    public ItemElement CreateItemElement(Transform? parent = null)
    {
        var cell = Number(Take(Templates.ItemElement), "ItemElement_");
        cell.ResetModules();
        cell.RectTransform.SizeDelta = Templates.ItemElement.RectTransform.SizeDelta;
        cell.Get<ScaleModule>().ResetScaleToDefaults();
        return Activate(cell, parent);
    }

    /// <summary>Makes sure that the pool holds this many cells with their services.</summary>
    public void PrewarmItemElements(int count)
    {
        foreach (var cell in Enumerable.Range(0, count).Select(_ => Take(Templates.ItemElement)).ToList()) ReturnItemElement(cell);
    }

    public GenericEquipmentElement CreateGenericEquipmentElement(Transform? parent = null) =>
        Activate(Number(Take(Templates.GenericEquipmentElement), "GenericEquipmentElement_"), parent);

    public RectTransform CreateEmptyItemElement() => Spawn(Templates.EmptyItemElementUI);

    public void ReturnItemElement(ItemElement instance) => Return(Templates.ItemElement, instance);

    public void ReturnGenericEquipmentElement(GenericEquipmentElement instance) => Return(Templates.GenericEquipmentElement, instance);

    public RaidPanel CreateRaidPanel(RaidPanel template, Transform parent) => Activate(Number(Take(template), "RaidPanel_"), parent);

    private static T Activate<T>(T instance, Transform? parent) where T : Component
    {
        if (parent is not null) instance.Transform.AttachTo(parent);
        instance.Object.SetActive(true);
        return instance;
    }

    /// <summary>A cell keeps the name that it got on its first use.</summary>
    private T Number<T>(T cell, string prefix) where T : Component
    {
        if (!cell.Object.Name.StartsWith(prefix, StringComparison.Ordinal)) cell.Object.Name = prefix + _itemElementIndex++;
        return cell;
    }

    private T Take<T>(T template) where T : Component
    {
        var instance = poolManager.Spawn(template, enable: false);
        container.InjectOnce(instance.Object);
        return instance;
    }
}
