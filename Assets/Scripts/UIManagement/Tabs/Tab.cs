using System;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>A button that stays selected and shows a page. The kinds of tab differ only in their look.</summary>
public abstract class Tab : CanvasComponent
{
    [Authored(Required = true)] private Button button = null!;

    /// <summary>The page that is active while the tab is selected, if the tab switches one.</summary>
    [Authored] private SceneObject? content;

    /// <summary>The label that says "Locked".</summary>
    [Authored] private InfoPopup? infoPopup;

    public event Action<Tab>? OnSelected;
    public event Action<Tab>? OnDeselected;

    /// <summary>Somebody tried to select the tab while it was locked.</summary>
    public event Action? OnUnavailable;

    public bool Selected { get; set; }

    [Authored] public bool Locked { get; private set; }

    public Button Button => button;

    public virtual void Select()
    {
        if (Locked)
        {
            Unavailable();
            infoPopup?.Show("Locked");
        }
        else if (!Selected) Switch(selected: true, animate: true);
    }

    public virtual void Deselect()
    {
        if (Selected) Switch(selected: false, animate: true);
    }

    /// <summary>Raises the event even when the tab was not selected.</summary>
    public void DeselectInstant() => Switch(selected: false, animate: false);

    public virtual void Unavailable() => OnUnavailable.TryInvoke();

    public void SetLockedState(bool locked)
    {
        Locked = locked;
        ShowLock();
    }

    public void Unlock() => SetLockedState(false);

    protected abstract void ShowSelection(bool animate);

    protected virtual void ShowLock() { }

    protected override void Waking()
    {
        button.OnClick.Add(Select);
        ShowSelection(animate: false);
        ShowLock();
    }

    private void Switch(bool selected, bool animate)
    {
        Selected = selected;
        ShowSelection(animate && Object.ActiveInHierarchy);
        // The event comes first, so that the group closes the old page before this one opens.
        (selected ? OnSelected : OnDeselected).TryInvoke(this);
        content?.SetActive(Selected);
    }
}
