using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Tarnwick.Npcs.Spawner;

/// <summary>Raises its event when the last NPC of the savable spawners below it has been beaten, and in later sessions as soon as the level starts.</summary>
public sealed class GangWatcher : Component
{
    [Authored] private AuthoredEvent onBeaten = new();

    protected override void Starting() => Watch().Forget();

    private async Task Watch()
    {
        var spawners = Object.GetAllInChildren<NpcSpawner>().ToArray();
        await Tasks.WaitUntil(() => spawners.All(spawner => !spawner.Available), Lifetime);
        onBeaten.Invoke();
    }
}
