using Engine;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Pawns;

/// <summary>For a pawn that moves as a body.</summary>
public sealed class PlayerPawnInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<NavigationAgent>().Nothing();
        Container.BindAll<PlayerPawnMovement>().FromRoot();
    }
}
