using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Motions;

/// <summary>A list of pooled rows for costs, other requirements or stats. While it is active, the cost rows follow the inventory.</summary>
public sealed class RequirementList : CanvasComponent
{
    private readonly List<(UITextPair Row, UITextPair Template, Func<UITextPairRequest>? Write)> _rows = [];
    private UIFactory _uiFactory = null!;
    private UITextPairUtilities _utilities = null!;
    private readonly Subscriptions _whileEnabled = new();
    private Inventory _inventory = null!;
    private AssetManager _assetManager = null!;

    public IEnumerable<UITextPair> Rows => _rows.Select(entry => entry.Row);

    public bool AllMet => !Rows.Any(row => row.UITextPairRequest.NotSatisfied);

    public void Construct(UIFactory uiFactory, UITextPairUtilities utilities, Inventory inventory, AssetManager assetManager) =>
        (_uiFactory, _utilities, _inventory, _assetManager) = (uiFactory, utilities, inventory, assetManager);

    /// <summary>Replaces all rows by the rows of a cost.</summary>
    public void Show(IEnumerable<ItemContainer> costs)
    {
        Clear();
        AddCosts(costs);
    }

    public void AddCosts(IEnumerable<ItemContainer> costs)
    {
        foreach (var cost in costs) Add(() => _utilities.CreateRequirement(cost));
    }

    /// <summary>Adds a row that is written again on every <see cref="Refresh"/>.</summary>
    public UITextPair Add(Func<UITextPairRequest> write) => Add(_assetManager.References.UITextPair, write(), write);

    /// <summary>Adds a row that does not change.</summary>
    public UITextPair Add(UITextPairRequest request) => Add(_assetManager.References.UITextPair, request);

    /// <summary>Adds a row from another template, such as one with a button.</summary>
    public T Add<T>(T template, UITextPairRequest request, Func<UITextPairRequest>? write = null) where T : UITextPair
    {
        var row = _uiFactory.Spawn(template, Transform);
        row.CanvasGroup?.Alpha = 1;
        row.UITextPairRequest = request;
        _rows.Add((row, template, write));
        return row;
    }

    public void Refresh()
    {
        foreach (var (row, _, write) in _rows)
            if (write is not null) row.UITextPairRequest = write();
    }

    /// <summary>Bounces the rows that are not met, one after the other.</summary>
    public void PopUnmet()
    {
        foreach (var (index, row) in Rows.Where(row => row.UITextPairRequest.NotSatisfied).Index()) row.Pop(index * UITextPair.POP_DELAY_STEP);
    }

    public void Clear()
    {
        foreach (var (row, template, _) in _rows) _uiFactory.Return(template, row);
        _rows.Clear();
    }

    protected override void Enabling()
    {
        _whileEnabled.AddInventory(_inventory, Refresh);
        Refresh();
    }

    protected override void Disabling() => _whileEnabled.Clear();

    protected override void Destroying() => Clear();
}
