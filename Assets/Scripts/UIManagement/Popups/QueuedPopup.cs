using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.UIManagement.Popups;

/// <summary>A popup whose template is loaded and that waits for its turn.</summary>
public readonly record struct QueuedPopup(AssetKey AssetKey, UIPopup Template, OpenRequest Request);
