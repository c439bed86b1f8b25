using System;
using Engine;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.UIManagement.Popups;

/// <summary>A popup whose template is loaded and that waits for its turn.</summary>
public readonly record struct QueuedPopup(
    AssetKey AssetKey, UIPopup Template, RectTransform? Parent, string? Tag, bool Animate, IPopupContext? Context, Action<UIPopup>? OnOpen);
