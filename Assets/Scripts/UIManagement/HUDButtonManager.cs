using Engine;

namespace Tarnwick.UIManagement;

/// <summary>The side panel on which the buttons of mail and reward pass stand.</summary>
public sealed class HUDButtonManager : CanvasComponent;
