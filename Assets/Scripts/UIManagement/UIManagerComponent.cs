using System;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>
/// The base class for interface parts that many views share. It is loaded at first use, by the key "AssetKey_UIComponent_" plus its
/// class name, and lives as long as the game scene.
/// </summary>
public abstract class UIManagerComponent : CanvasComponent
{
    /// <summary>Raised when the component is ready for use.</summary>
    public abstract event Action? OnLoaded;

    /// <summary>Prepares the component, then raises <see cref="OnLoaded"/>.</summary>
    public abstract void OnPreload();
}
