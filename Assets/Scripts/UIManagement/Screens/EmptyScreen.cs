namespace Tarnwick.UIManagement.Screens;

/// <summary>Carries popups where no other screen is open.</summary>
public sealed class EmptyScreen : UIScreen;
