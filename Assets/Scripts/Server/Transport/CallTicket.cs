using System;

namespace Tarnwick.Server.Transport;

/// <summary>Makes several attempts one call: however often it arrives, the server acts once and gives the same reply.</summary>
public sealed class CallTicket
{
    internal string Id { get; } = Guid.NewGuid().ToString("N");

    /// <summary>An attempt may have got through. What it carried is safe to send again only with this ticket.</summary>
    public bool MayHaveActed { get; internal set; }
}
