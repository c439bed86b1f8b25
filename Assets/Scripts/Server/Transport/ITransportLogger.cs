namespace Tarnwick.Server.Transport;

/// <summary>Where the clients of the game server write what they notice. Each text is a format for its arguments.</summary>
public interface ITransportLogger
{
    void DebugFormat(string format, params object?[] args);

    void ErrorFormat(string format, params object?[] args);

    void InfoFormat(string format, params object?[] args);

    void WarnFormat(string format, params object?[] args);
}
