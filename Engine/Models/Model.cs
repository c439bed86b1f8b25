using System.Collections.Generic;

namespace Engine;

/// <summary>
/// A mesh written as a recipe of coloured, bevelled shapes. Each shape stands on its own base: <c>at</c> is the middle
/// of its underside. A colour is "#D9A06B" or a name from <c>paints</c>, which whoever uses the model can change.
/// </summary>
public sealed class Model : Mesh, IPlaceable
{
    private List<Models.Obstacle.Block> _obstacles = [];

    /// <summary>Colours by name, such as "wall #D9A06B, trim #F2E7D5".</summary>
    [Authored]
    internal Models.Paints Paints { get; set; } = Models.Paints.None;

    /// <summary>The joints that may move it. Parts inside &lt;On joint="Head"&gt; hang on that joint.</summary>
    [Authored]
    public Skeleton? Skeleton { get; set; }

    /// <summary>Off for flat ground, which shades nothing and would only cost time.</summary>
    [Authored]
    internal bool CastShadow { get; set; } = true;

    /// <summary>On for bars, wires and ropes, through which one sees what is behind.</summary>
    [Authored]
    internal bool SeeThrough { get; set; }

    [Authored(Inner = true)]
    internal List<Models.Shape> Shapes { get; set; } = [];

    protected internal override void Built() => _ = Data;

    private protected override MeshData Load()
    {
        if (string.IsNullOrEmpty(AssetId) || Content.Index.BuiltModels is not { } cache) return Build();
        if (!cache.TryGetValue(AssetId, out var built)) cache[AssetId] = built = (Build(), _obstacles);
        _obstacles = built.Obstacles;
        return built.Data.Copy();
    }

    private MeshData Build()
    {
        var builder = new Models.ModelBuilder(Skeleton);
        var scope = new Models.BuildScope(Paints, (text, part) => Mistake(text, part));
        foreach (var shape in Shapes) shape.Build(builder, scope);
        _obstacles = builder.Obstacles;
        return builder.Finish();
    }

    /// <summary>An object that shows the model and is as solid as its recipe says.</summary>
    SceneObject IPlaceable.MakeObjects(int layer)
    {
        _ = Data;
        var item = new SceneObject(Name, false) { Layer = layer };
        var renderer = (MeshRenderer)item.AddSilently(typeof(MeshRenderer));
        (renderer.Mesh, renderer.CastShadow, renderer.SeeThrough) = (this, CastShadow, SeeThrough);
        Models.Obstacle.Block.Add(_obstacles, item);
        return item;
    }
}
