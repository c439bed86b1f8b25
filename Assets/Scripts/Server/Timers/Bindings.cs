/*
 * Binds TimerSystem and the TimerUpdateWatcher that it takes, each at its own place.
 */
using Engine;
using Tarnwick.Server.Timers;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindTimers(Places session)
    {
        session.At(8).BindAll<TimerSystem>();
        session.At(48).BindAll<TimerUpdateWatcher>();
    }
}
