using System;

namespace Tarnwick.Core.Loading;

/// <summary>Knows the level that the player is in when the game starts.</summary>
public interface IFirstLevel
{
    void Load(Action onLoaded);
}
