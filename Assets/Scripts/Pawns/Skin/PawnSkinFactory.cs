using System;
using Corvane.PoolManagement;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Skin;

/// <summary>Hands out skins, to pawns and to previews. They go back to the pool of their template.</summary>
public sealed class PawnSkinFactory(Container container, PoolManager poolManager)
{
    public PawnSkin Create(SceneObject template, Transform parent, Orientation? offset = null)
    {
        if (template.Get<PawnSkinInstaller>() is null)
            throw new ArgumentException($"[PawnSkinFactory] The context was not found on {template.Name}");
        var figure = poolManager.Spawn(template, enable: false);
        figure.Transform.SetParent(parent, offset ?? new Orientation());
        figure.Name = template.Name;
        container.Inject(figure);
        figure.SetActive(true);
        return figure.Container!.Get<PawnSkin>();
    }
}
