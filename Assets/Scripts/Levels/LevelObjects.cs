using System.Collections.Generic;
using Engine;
using Tarnwick.Npcs;
using Tarnwick.Objectives;
using Tarnwick.World;

namespace Tarnwick.Levels;

// TODO: Each kind of level object must be listed here once it is built.
/// <summary>The things of a level that the game deals with. It finds them in its scene, so no list is kept by hand.</summary>
public sealed class LevelObjects : Component
{
    private List<NpcSpawner>? _npcSpawners;

    public IReadOnlyList<NpcSpawner> NpcSpawners => _npcSpawners ??= Find<NpcSpawner>();

    public IReadOnlyList<Objective> Objectives => Find<Objective>();

    public IReadOnlyList<WorldUI> WorldUIs => Find<WorldUI>();

    private List<T> Find<T>() where T : Component
    {
        var found = new List<T>();
        foreach (var root in Object.Scene!.Roots) found.AddRange(root.GetAllInChildren<T>());
        return found;
    }
}
