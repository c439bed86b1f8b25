using System;

namespace Corvane.Objectives;

public sealed class ObjectiveTimeProvider : IObjectiveTimeProvider
{
    public DateTime Now => DateTime.UtcNow;
}
