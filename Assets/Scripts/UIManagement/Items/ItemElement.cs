using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.InfiniteScroll.Interfaces;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Items;

/// <summary>The cell that shows one stack of items. Each of its features is an <see cref="ItemElementModule"/> on the same object.</summary>
public sealed class ItemElement : CanvasComponent, IScrollElement
{
    private readonly List<ItemElementModule> _modules = [];
    private ItemContainer? _container;

    /// <summary>The index of the cell in its grid or list.</summary>
    public int Id { get; set; }

    /// <summary>The item's hint points here.</summary>
    [Authored(Required = true)] public Transform HintPivot { get; private set; } = null!;

    public IItemEntity? ItemEntity { get; private set; }

    /// <summary>Setting null forgets the item but leaves the look as it is. Use <see cref="SetToEmpty"/> to show an empty cell.</summary>
    public ItemContainer? ItemContainer
    {
        get => _container;
        set
        {
            (_container, ItemEntity) = (value, value?.Item);
            if (value is not null) Rebuild();
        }
    }

    public void Construct()
    {
        if (_modules.Count > 0) return;
        Object.GetAll(_modules);
        foreach (var module in _modules) module.ItemElement = this;
        ResetModules();
    }

    /// <summary>Returns a module and turns it on. Most modules stay off until an owner asks for them this way.</summary>
    public new TModule Get<TModule>() where TModule : ItemElementModule
    {
        var module = Object.Get<TModule>() ?? throw new InvalidOperationException($"The cell {Object.Name} has no {typeof(TModule).Name}");
        module.Enable();
        return module;
    }

    public void SetToEmpty()
    {
        ItemContainer = null;
        Rebuild();
    }

    /// <summary>Makes a pooled cell like a new one, so that nothing of its last owner shows in the next view.</summary>
    internal void ResetModules()
    {
        (Id, ItemContainer) = (0, null);
        foreach (var module in _modules) module.Initialize();
    }

    private void Rebuild()
    {
        foreach (var module in _modules) module.Rebuild();
    }
}
