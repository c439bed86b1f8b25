using System;
using Engine;

namespace Tarnwick.UIManagement.Popups;

/// <summary><c>OnClose</c> runs when the notification starts to leave by itself.</summary>
public sealed record NotificationPopupContext(string? Title, string? Subtitle, AssetReference Banner = default, Action? OnClose = null) : IPopupContext;
