using System;
using Engine;

namespace Tarnwick.UIManagement.Popups;

public readonly record struct OpenRequest
{
    /// <summary>A name by which the popup can be closed or removed from the queue later.</summary>
    public string? Tag { get; init; }

    /// <summary>The parent of the popup. If null, the popup covers its screen.</summary>
    public RectTransform? Parent { get; init; }

    public IPopupContext? Context { get; init; }

    /// <summary>If true, the popup opens over another one instead of waiting for it to close.</summary>
    public bool SkipQueue { get; init; }

    public bool Instant { get; init; }

    /// <summary>Called right after the open animation starts.</summary>
    public Action<UIPopup>? OnOpen { get; init; }
}
