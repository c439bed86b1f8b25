/*
 * Takes the current time from the engine's UTC clock at each read.
 */
using System;
using Engine;

namespace Corvane.Objectives;

public sealed class ObjectiveTimeProvider : IObjectiveTimeProvider
{
    public DateTime Now => WallClock.UtcNow;
}
