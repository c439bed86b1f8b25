using System;

namespace Tarnwick.UIManagement.Popups.Skip;

/// <param name="RequesterId">Names the job in the analytics events.</param>
/// <param name="ADPlacement">One of the skip placements in <see cref="Ads.AdPlacements"/>.</param>
/// <param name="Timer">The running timer. Its id is that of the server's timer.</param>
/// <param name="OnSkip">Runs after an advert has shortened the timer.</param>
public readonly record struct SkipPopupContext(string RequesterId, string ADPlacement, Timer Timer, Action? OnSkip = null) : IPopupContext;
