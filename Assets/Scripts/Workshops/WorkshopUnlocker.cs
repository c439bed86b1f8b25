/*
 * An event calls Unlock, which starts the service's unlocking through the retry helper and returns
 * without waiting; it runs under the session's token, not this component's lifetime.
 */
using System.Threading;
using Engine;
using Tarnwick.Utility;

namespace Tarnwick.Workshops;

/// <summary>Lets an event of the level open the workshop.</summary>
public sealed class WorkshopUnlocker : Component
{
    private WorkshopService _workshops = null!;
    private CancellationToken _session;

    public void Construct(WorkshopService workshops, CancellationToken session) => (_workshops, _session) = (workshops, session);

    [Callable]
    public void Unlock() => Retry.UntilDone(_workshops.UnlockAsync, _session).Forget();
}
