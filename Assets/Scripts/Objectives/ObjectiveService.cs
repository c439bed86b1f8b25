using System;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives;

// TODO: Objectives are neither read from the server nor claimed there.
public sealed class ObjectiveService
{
    public event Action<ObjectiveEntity>? OnClaimed;

    public void Claim(ObjectiveEntity objective) => OnClaimed.TryInvoke(objective);
}
