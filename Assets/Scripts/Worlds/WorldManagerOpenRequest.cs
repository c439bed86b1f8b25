using System;

namespace Tarnwick.Worlds;

/// <param name="Refresh">Fetches the state of the city from the server while the window is covered.</param>
/// <param name="OnHidden">Called once the level is covered and the player's pawn is hidden.</param>
/// <param name="OnFailure">Called when the map could not be opened, after the level has come back.</param>
public readonly record struct WorldManagerOpenRequest(bool Refresh, Action? OnHidden = null, Action? OnFailure = null);
