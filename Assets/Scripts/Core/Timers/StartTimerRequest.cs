namespace Tarnwick.Core.Timers;

/// <summary>A timer that the server is to start. The client's countdown gets the same id.</summary>
/// <param name="Id">Chosen by the caller.</param>
/// <param name="System">What the timer belongs to: "PlayerBooster".</param>
/// <param name="Duration">In seconds.</param>
public readonly record struct StartTimerRequest(string Id, string System, int Duration);
