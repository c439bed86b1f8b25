using Engine;
using Tarnwick.Shop;

namespace Tarnwick.Interactions.ClickActions;

// TODO: There is no shop screen to open and scroll yet.
public sealed class ShopScrollToModuleAction : Component
{
    public void Execute(ShopModule? module) { }
}
