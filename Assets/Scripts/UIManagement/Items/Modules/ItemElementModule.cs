using Engine;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>One feature of an item cell. A module is on while its component is enabled.</summary>
public abstract class ItemElementModule : Component
{
    public ItemElement ItemElement { get; set; } = null!;

    /// <summary>Most modules wait until an owner asks for them. These are on in every cell.</summary>
    protected virtual bool OnByDefault => false;

    /// <summary>Sets the state of a new cell. It runs again each time the pool hands the cell out.</summary>
    public virtual void Initialize()
    {
        Enabled = OnByDefault;
        Disable();
    }

    /// <summary>Shows the cell's current item. It runs on every change of the item, also while the module is off.</summary>
    public virtual void Rebuild() { }

    public virtual void Enable() => Enabled = true;

    /// <summary>
    /// Hides what the module shows, but only until the next <see cref="Rebuild"/>. To turn the module off, set Enabled to false.
    /// </summary>
    public abstract void Disable();

    protected override void Enabling() => Rebuild();

    protected override void Disabling() => Disable();
}
