/*
 * Spawns anchors from two pooled templates, one of them for RectTransforms, and sets pose and
 * scale before handing them out. The caller keeps an anchor until it passes it to Return, which
 * finds the pool by the type of the transform.
 */
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement;

/// <summary>Hands out pooled empty objects as temporary anchors, for example for flying rewards.</summary>
public sealed class EmptyTransformFactory(PoolManager poolManager, AssetManager assetManager)
{
    /// <summary>The anchor takes the pose and the local scale of the given transform.</summary>
    public Transform CreateTransform(Transform transform) =>
        Spawn(assetManager.References.EmptyTransformTemplate, transform.Position, transform.Rotation, transform.LocalScale);

    public Transform CreateTransform(Vector3 position) => Spawn(assetManager.References.EmptyTransformTemplate, position, Quaternion.Identity, Vector3.One);

    /// <summary>
    /// The cast relies on the authored template having a RectTransform. The position is a world
    /// position with z at 0.
    /// </summary>
    public RectTransform CreateRectTransform(Vector2 position) =>
        (RectTransform)Spawn(assetManager.References.EmptyRectTransformTemplate, new Vector3(position, 0), Quaternion.Identity, Vector3.One);

    public void Return(Transform transformToReturn)
    {
        // Only the type tells the two pools apart, so pass in nothing but anchors that were
        // created here.
        var template = transformToReturn is RectTransform ? assetManager.References.EmptyRectTransformTemplate : assetManager.References.EmptyTransformTemplate;
        poolManager.Return(template, transformToReturn.Object);
    }

    private Transform Spawn(SceneObject template, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var anchor = poolManager.Spawn(template).Transform;
        // A reused anchor may still have the pose and scale of its last use, so both are set on
        // every spawn.
        anchor.SetPose(position, rotation);
        anchor.LocalScale = scale;
        return anchor;
    }
}
