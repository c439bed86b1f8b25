using System;
using Engine;

namespace Tarnwick.UIManagement.Popups;

public readonly record struct OpenRequest
{
    /// <summary>By which the popup can be closed or taken back later.</summary>
    public string? Tag { get; init; }

    /// <summary>Where the popup goes; without one it covers its screen.</summary>
    public RectTransform? Parent { get; init; }

    public IPopupContext? Context { get; init; }

    /// <summary>Opens over another popup instead of waiting for its end.</summary>
    public bool SkipQueue { get; init; }

    public bool Instant { get; init; }

    /// <summary>Runs right after the popup started to come.</summary>
    public Action<UIPopup>? OnOpen { get; init; }
}
