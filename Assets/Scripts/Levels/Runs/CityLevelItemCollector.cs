using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Chests;
using Tarnwick.Core;

namespace Tarnwick.Levels;

/// <summary>Adds what the chests of a run hold to its loot, even when the trunk is full.</summary>
public sealed class CityLevelItemCollector(ICityLevelEntity run, LevelObjects objects) : IInitialize, IDisposable
{
    private IReadOnlyList<Chest> _chests = [];

    public void Initialize()
    {
        _chests = objects.Chests;
        foreach (var chest in _chests) chest.OnOpen += Collect;
    }

    public void Dispose()
    {
        foreach (var chest in _chests) chest.OnOpen -= Collect;
    }

    private void Collect(Reward reward)
    {
        foreach (var line in reward.Items)
            if (line.Item is { } item) run.AddCollectedItem(item, line.Amount);
    }
}
