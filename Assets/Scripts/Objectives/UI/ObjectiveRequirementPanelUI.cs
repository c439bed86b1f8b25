using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.Constructions;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives.UI;

/// <summary>The strip in the objective panel that says what the target still needs. It shows items, a timer or a word, one at a time.</summary>
public sealed class ObjectiveRequirementPanelUI : PopInOut
{
    private Inventory _inventory = null!;
    private Subscriptions _whileItemsShow = null!;

    [Authored(Required = true)] private TimerProgressBar progressBar = null!;

    /// <summary>A cost with more lines than this shows only its first lines.</summary>
    [Authored(Required = true)] private IReadOnlyList<ObjectiveRequirementItemUI> requiredItems = [];

    /// <summary>Raised when the strip has shown or hidden itself, or has a new <see cref="ShowcaseOverride"/>.</summary>
    public event Action? OnChanged;

    /// <summary>What the panel shows in place of the objective's icon. The default value means nothing.</summary>
    public ObjectiveItemShowcaseBuilderUI ShowcaseOverride { get; private set; }

    /// <summary>The number of items that show.</summary>
    public int Rows => Visible ? requiredItems.Count(row => row.Object.ActiveSelf) : 0;

    public void Construct(Inventory inventory) => (_inventory, _whileItemsShow) = (inventory, new Subscriptions(this));

    public void SetItems(IReadOnlyList<ItemContainer> items) => ShowRows(items, (row, index) => row.Refresh(_inventory.GetCount(items[index])));

    public void SetConstruction(Construction construction)
    {
        var part = construction.Entity.ActivePart!;
        ShowRows(part.RequiredItems, RefreshRow);
        _whileItemsShow.Add(() => part.OnRequirementFilled += OnFilled, () => part.OnRequirementFilled -= OnFilled);

        void OnFilled(int index)
        {
            if (index < requiredItems.Count) RefreshRow(requiredItems[index], index);
        }

        // Items on their way to the site have left the inventory already, so their row keeps its count.
        void RefreshRow(ObjectiveRequirementItemUI row, int index)
        {
            if (part.ItemFilled(part.RequiredItems[index].ItemId!.RecordId)) row.ShowCompletedIndicator();
            else if (!construction.RequirementsInProgress.Contains(index)) row.Refresh(_inventory.GetCount(part.RequiredItems[index]));
        }
    }

    public void SetTimer(Timer timer) => ShowBar(timer);

    public void SetTitle(string title)
    {
        ShowBar(null);
        progressBar.SetProgressInstant(1);
        progressBar.Title!.Text = title;
    }

    public void SetShowcase(ObjectiveItemShowcaseBuilderUI builder)
    {
        ShowcaseOverride = builder;
        OnChanged.TryInvoke();
    }

    public void Clear()
    {
        _whileItemsShow.Clear();
        progressBar.Timer = null;
        HideInstant();
        SetShowcase(default);
    }

    private void ShowBar(Timer? timer)
    {
        Open(rows: 0);
        if (progressBar.Timer != timer) progressBar.Timer = timer;
    }

    private void ShowRows(IReadOnlyList<ItemContainer> items, Action<ObjectiveRequirementItemUI, int> refreshRow)
    {
        var rows = Math.Min(items.Count, requiredItems.Count);
        if (rows == 0)
        {
            Clear();
            return;
        }
        progressBar.Timer = null;
        Open(rows);
        for (var i = 0; i < rows; i++) requiredItems[i].Setup(items[i].ItemId!, items[i].Amount);
        var held = _inventory.Entity;
        _whileItemsShow.Add(() => held.OnAdded += Refresh, () => held.OnAdded -= Refresh);
        _whileItemsShow.Add(() => held.OnUpdated += Refresh, () => held.OnUpdated -= Refresh);
        _whileItemsShow.Add(() => held.OnRemoved += Refresh, () => held.OnRemoved -= Refresh);
        Refresh(null);

        void Refresh(IItemEntity? changed)
        {
            for (var i = 0; i < rows; i++) refreshRow(requiredItems[i], i);
        }
    }

    private void Open(int rows)
    {
        _whileItemsShow.Clear();
        for (var i = 0; i < requiredItems.Count; i++) requiredItems[i].Object.SetActive(i < rows);
        progressBar.Object.SetActive(rows == 0);
        Show();
        OnChanged.TryInvoke();
    }
}
