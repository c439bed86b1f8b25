using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.UIManagement;

/// <summary>Where the counters of currencies stand. It knows which are asked for and draws none yet.</summary>
public sealed class UIResourcePanel : CanvasComponent
{
    public IReadOnlyList<ItemRecord> Shown { get; private set; } = [];

    public void ShowOnly(IReadOnlyList<ItemRecord> resources) => Shown = resources;
}
