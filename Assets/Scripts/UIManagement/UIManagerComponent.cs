using System;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>
/// A piece of interface that many share. It is loaded at its first use, by the key "AssetKey_UIComponent_" and the name
/// of its class, and stays until the game scene ends.
/// </summary>
public abstract class UIManagerComponent : CanvasComponent
{
    /// <summary>It is ready for use.</summary>
    public abstract event Action? OnLoaded;

    /// <summary>Gets ready, and raises <see cref="OnLoaded"/> then.</summary>
    public abstract void OnPreload();
}
