/*
 * Registers the parts of a pawn in its container, so that they can be passed to one another, as
 * Pawn.Construct needs. Components on the pawn are bound with FromRoot, the parts of its display
 * with FromScene, and the handlers as classes of their own. PawnEntity is bound by PawnFactory,
 * while IPawnMovement and NavigationAgent are left to PlayerPawnInstaller or NpcPawnInstaller, so
 * one of these must be present too.
 */
using Engine;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Health;
using Tarnwick.Pawns.Skin;
using Tarnwick.UIManagement.Components;
using Tarnwick.Worlds;

namespace Tarnwick.Pawns;

/// <summary>Binds the parts of one pawn for each other. A second installer beside it says how the pawn moves.</summary>
public sealed class PawnInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<Pawn>().FromRoot();
        Container.Bind<PawnInteractor>().FromRoot();
        Container.BindAll<PawnEquipment>().FromRoot();
        Container.Bind<PawnCombat>().FromRoot();
        Container.Bind<PawnHealthEvents>().FromRoot();
        Container.Bind<PawnExpression>().FromRoot();
        Container.Bind<PawnEffects>().FromRoot();
        Container.Bind<Body>().FromRoot();
        Container.Bind<CapsuleCollider>().FromRoot();

        Container.BindAll<PawnSkinHandler>().With(Transform);
        Container.BindAll<PawnVehicleHandler>();
        Container.BindAll<PawnEquipmentSetBonusHandler>();
        // This handler reacts to nothing until its Initialize has subscribed it to the interactor
        // and the combat part.
        Container.BindAll<PawnUtilityZoneHandler>();
        Container.BindAll<PawnDamageReflectionHandler>();
        Container.BindAll<PawnLifeStealHandler>();
        Container.BindAll<PawnHealthRegenerationHandler>();
        Container.BindAll<PawnStunHandler>();
        Container.Bind<DamageContextFactory>();

        Container.Bind<PawnUI>().FromScene();
        Container.Bind<Canvas>().FromScene();
        Container.Bind<Billboard>().FromScene();
        Container.Bind<HealthBar>().FromScene();
    }
}
