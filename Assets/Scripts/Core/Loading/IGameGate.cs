namespace Tarnwick.Core.Loading;

/// <summary>Has to be open before the first level loads. The game waits for everything that is bound under this.</summary>
public interface IGameGate
{
    bool Open { get; }
}
