using Engine;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Pawns;

/// <summary>Binds the parts of one pawn for each other. The player's moves as a body.</summary>
public sealed class PlayerPawnInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.BindAll<Pawn>().FromRoot();
        Container.Bind<Body>().FromRoot();
        Container.BindAll<PlayerPawnMovement>().FromRoot();
        Container.Bind<Animator>().FromScene();
    }
}
