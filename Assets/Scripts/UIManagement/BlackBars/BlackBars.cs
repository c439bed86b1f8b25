namespace Tarnwick.UIManagement.BlackBars;

/// <summary>The frame of a cutscene. The content has none yet.</summary>
public abstract class BlackBars : UIManagerComponent;
