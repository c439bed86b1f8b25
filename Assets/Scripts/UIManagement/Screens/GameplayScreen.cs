namespace Tarnwick.UIManagement.Screens;

/// <summary>What the player sees over the city while playing.</summary>
public sealed class GameplayScreen : UIScreen;
