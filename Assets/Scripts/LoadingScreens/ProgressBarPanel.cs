namespace Tarnwick.LoadingScreens;

/// <summary>Carries the loading screen's bar into its place.</summary>
public sealed class ProgressBarPanel : RisingPanel;
