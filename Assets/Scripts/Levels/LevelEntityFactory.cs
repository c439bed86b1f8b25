using System;

namespace Tarnwick.Levels;

/// <summary>Makes the entity that fits what is to be played.</summary>
public sealed class LevelEntityFactory
{
    public ILevelEntity Create(ILoadLevelRequest request) => request switch
    {
        LoadLevelRequest plain => new LevelEntity(plain),
        _ => throw new ArgumentException($"There is no level entity for {request.GetType().Name}"),
    };
}
