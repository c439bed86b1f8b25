using Engine;
using Tarnwick.Server.Transport;

namespace Tarnwick.Core;

/// <summary>
/// The game's log. Messages start with their writer: "[TimerSystem] …". Only errors are kept.
/// </summary>
public interface ILogger : ITransportLogger
{
    void Info(string message, SceneObject? context = null);

    void Warning(string message, SceneObject? context = null);

    void Error(string message, SceneObject? context = null);
}
