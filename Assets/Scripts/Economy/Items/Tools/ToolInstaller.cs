/*
 * Binds the parts of a tool's template in its container, so that the tool, its effects and its
 * skin handler share one mesh renderer.
 */
using Engine;
using Tarnwick.Economy.Items.Tools.Skins;

namespace Tarnwick.Economy.Items.Tools;

public sealed class ToolInstaller : ObjectInstaller
{
    [Authored(Required = true)] private MeshRenderer meshRenderer = null!;

    public override void InstallBindings()
    {
        Container.Bind<Tool>().FromRoot();
        Container.Bind<ToolEffects>().With(Transform);
        Container.BindAll<ToolSkinHandler>();
        Container.Bind<MeshRenderer>().Given(meshRenderer);
    }
}
