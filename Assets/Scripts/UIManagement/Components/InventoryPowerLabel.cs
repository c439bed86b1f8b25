using Corvane.Traits.Stats;
using Engine;

namespace Tarnwick.UIManagement.Components;

/// <summary>Tells the inventory screen which stat a row shows.</summary>
public sealed class InventoryPowerLabel : CanvasComponent
{
    [Authored(Required = true)] public StatRecord StatRecord { get; private set; } = null!;
    [Authored(Required = true)] public UITextPair UiTextPair { get; private set; } = null!;
}
