using Engine;

namespace Tarnwick.Shop.UI;

// TODO: The offer buttons are missing.
/// <summary>The side panel on which the buttons of running offers stand.</summary>
public sealed class ShopOfferUIManager : CanvasComponent;
