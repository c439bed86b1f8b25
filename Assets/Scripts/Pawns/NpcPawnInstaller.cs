using Engine;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Pawns;

/// <summary>For a pawn that finds its own way.</summary>
public sealed class NpcPawnInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<NavigationAgent>().FromRoot();
        Container.BindAll<NpcPawnMovement>().FromRoot();
    }
}
