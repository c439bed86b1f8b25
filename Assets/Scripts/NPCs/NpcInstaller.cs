using Engine;
using Tarnwick.Npcs.Behaviours;
using Tarnwick.Npcs.Brain;

namespace Tarnwick.Npcs;

/// <summary>Binds the parts of one NPC for each other.</summary>
public sealed class NpcInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<Npc>().FromRoot();
        Container.Bind<NpcBrain>().FromRoot();
        Container.Bind<NpcAggroHandler>();
        Container.Bind<NpcPatrolHandler>();
        Container.Bind<NpcBehaviourFactory>();
    }
}
