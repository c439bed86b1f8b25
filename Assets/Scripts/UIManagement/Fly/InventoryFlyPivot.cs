using Engine;

namespace Tarnwick.UIManagement.Fly;

/// <summary>Where rewards that have no counter land.</summary>
public class InventoryFlyPivot : CanvasComponent;

/// <summary>The one for when no screen shows a bag of its own.</summary>
public sealed class InventorySlideInFlyPivot : InventoryFlyPivot;

public sealed class CampaignShopSlideInFlyPivot : InventoryFlyPivot;
