using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>Keeps one of its tabs selected at a time. None is selected until the owner or the player selects one.</summary>
public sealed class TabGroup : Component
{
    /// <summary>When the list is empty, the group takes all tabs below it.</summary>
    [Authored] private List<Tab> tabs = [];

    public event Action? OnTabChanged;

    public IReadOnlyList<Tab> Tabs => tabs.Count > 0 ? tabs : tabs = Object.GetAllInChildren<Tab>();

    public Tab? SelectedTab
    {
        get;
        set
        {
            field = value;
            OnTabChanged.TryInvoke();
        }
    }

    /// <summary>It is -1 when no tab is selected.</summary>
    public int SelectedTabIndex => tabs.FindIndex(tab => tab.Selected);

    public IReadOnlyList<Tab> GetTabs() => Tabs;

    /// <summary>Unlike the other ways to select, this one also works while the group is disabled.</summary>
    public void SelectFirstTab()
    {
        var first = Tabs[0];
        if (SelectedTab == first && first.Selected) return;
        SelectedTab?.Deselect();
        first.Select();
        if (SelectedTab != first) SelectedTab = first;
    }

    public void SelectNextTab() => SelectTab((SelectedTabIndex + 1) % Tabs.Count);

    public void SelectTab(int index) => Tabs[index].Select();

    protected override void Enabling()
    {
        foreach (var tab in Tabs) tab.OnSelected += OnTabSelected;
    }

    protected override void Disabling()
    {
        foreach (var tab in Tabs) tab.OnSelected -= OnTabSelected;
    }

    private void OnTabSelected(Tab tab)
    {
        if (SelectedTab != tab) SelectedTab?.Deselect();
        SelectedTab = tab;
    }
}
