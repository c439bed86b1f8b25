using System.Numerics;

namespace Tarnwick.UIManagement.Fly;

/// <summary>The animation of a flyer, from its start to its arrival. One object serves all flights that use it.</summary>
public interface IUIFlySequence
{
    /// <summary>Animates one flyer. The start position is in pixels, the end position in the end container's own coordinates.</summary>
    void Run(
        IUIFlyer uiFlyer, Vector2 startPosition, Vector2 endPosition, UIFlyContainer startContainer, UIFlyContainer endContainer,
        UIFlyTweenParams sequenceParams);

    /// <summary>Kills all tweens of this sequence. Travelling flyers count as arrived; waiting flyers go on waiting.</summary>
    void Kill();
}
