using System;

namespace Tarnwick.Core.Loading;

// TODO: The story's chapter service should replace this interface.
/// <summary>Knows the level that the player is in when the game starts.</summary>
public interface IFirstLevel
{
    void Load(Action onLoaded);
}
