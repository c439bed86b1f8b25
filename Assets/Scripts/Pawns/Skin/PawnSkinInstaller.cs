using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;

namespace Tarnwick.Pawns.Skin;

/// <summary>Makes a figure a skin. Each time it leaves its pool it is a new one.</summary>
public sealed class PawnSkinInstaller : ObjectInstaller, IReturnable
{
    [Authored(Required = true)] private CapsuleCollider hitbox = null!;
    [Authored] private PawnSkinRigType rigType = PawnSkinRigType.Medium;
    [Authored(Required = true)] private PawnSkinPoints points = null!;
    [Authored] private SkinnedRenderer[] renderers = [];
    [Authored] private PawnSkinEquipmentPlacement[] placements = [];

    public override void InstallBindings()
    {
        Container.BindAll<PawnSkin>();
        Container.Bind<SceneObject>().Given(Object);
        Container.Bind<Transform>().Given(Transform);
        Container.Bind<CapsuleCollider>().Given(hitbox);
        Container.Bind<PawnSkinRigType>().Given(rigType);
        Container.Bind<PawnSkinPoints>().Given(points);
        Container.Bind<SkinnedRenderer[]>().Given(renderers);
        Container.Bind<PawnSkinEquipmentPlacement[]>().Given(placements);
        Container.Bind<Animator>().FromScene();
        Container.Bind<AnimatorEvents>().FromScene();
        Container.Bind<PawnSkinAnimatorHandler>().FromScene();
    }

    /// <summary>Whoever gives the figure back, its skin ends here.</summary>
    void IReturnable.OnReturn() => Object.Container?.Dispose();
}
