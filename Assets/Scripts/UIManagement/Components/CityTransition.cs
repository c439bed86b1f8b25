namespace Tarnwick.UIManagement.Components;

/// <summary>The cover between a level and the map. The content has none yet.</summary>
public abstract class CityTransition : UIManagerComponent;
