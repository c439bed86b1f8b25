/*
 * Passes each command straight on to the authored spawners, one after another in array order and
 * within the same call, so an empty array makes a command do nothing.
 */
using System;
using Engine;

namespace Tarnwick.Npcs.Spawner;

/// <summary>Lets one authored event give a command to several spawners.</summary>
public sealed class NpcSpawnerController : Component
{
    [Authored] private NpcSpawner[] spawners = [];

    [Callable]
    public void AggroPlayer() => Array.ForEach(spawners, spawner => spawner.AggroPlayer());

    [Callable]
    public void SetStateStatic() => Array.ForEach(spawners, spawner => spawner.SetStateStatic());

    [Callable]
    public void SetStateDynamic() => Array.ForEach(spawners, spawner => spawner.SetStateDynamic());
}
