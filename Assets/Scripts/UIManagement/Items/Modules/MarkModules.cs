using Corvane.Utility;
using Engine;
using Tarnwick.Breadcrumbs;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>A sign that the owner switches on and off. It shows only while the cell has an item.</summary>
public abstract class MarkModule : ItemElementModule
{
    [Authored(Required = true)] protected SceneObject Mark { get; private set; } = null!;

    public bool Active { get; protected set; }

    public void SetActive(bool value)
    {
        Active = value;
        Rebuild();
    }

    public override void Rebuild()
    {
        if (!Enabled || ItemElement.ItemEntity is null) Disable();
        else Mark.TrySetActive(Active);
    }

    public override void Disable()
    {
        Active = false;
        Mark.TrySetActive(false);
    }
}

public sealed class CheckmarkModule : MarkModule;

/// <summary>Shows a spinner, for example while the item is being claimed.</summary>
public sealed class LoadingModule : MarkModule;

/// <summary>Shows an arrow for an item that is better than the equipped one.</summary>
public sealed class UpgradeIconModule : MarkModule;

/// <summary>Gives the cell a red dot. The owner sets the activator's node name.</summary>
public sealed class BreadcrumbModule : ItemElementModule
{
    [Authored(Required = true)] public BreadcrumbActivator Activator { get; private set; } = null!;

    public override void Disable() => Activator.NodeName = "";
}
