using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Pawns.Equipments;

namespace Tarnwick.Pawns.Skin;

/// <summary>The look of a pawn: a figure from a pool, the points on it, and the gear that it wears.</summary>
public sealed class PawnSkin : IDisposable
{
    private static readonly Vector3 BillboardOffset = new(0, 0.7f, 0);

    private readonly PawnSkinPoints _points;
    private readonly Dictionary<PawnEquipmentSlot, Transform> _equipmentPoints = [];
    private readonly Mesh? _initialMesh;
    private readonly int[] _initialLayers;
    private Mesh? _combinedMesh;
    private float? _centerOffset;

    public PawnSkin(
        SceneObject sceneObject, CapsuleCollider hitbox, PawnSkinAnimatorHandler animatorHandler, PawnSkinPoints points,
        SkinnedRenderer[] renderers, PawnSkinEquipmentPlacement[] placements)
    {
        (Object, Hitbox, AnimatorHandler, _points, Renderers) = (sceneObject, hitbox, animatorHandler, points, renderers);
        _initialMesh = renderers.Length > 0 ? renderers[0].SharedMesh : null;
        _initialLayers = Array.ConvertAll(renderers, renderer => renderer.Object.Layer);
        foreach (var placement in placements)
            if (!_equipmentPoints.TryAdd(placement.Slot, placement.Point))
                throw new ArgumentException($"{sceneObject.Name} has two points for {placement.Slot}", nameof(placements));
    }

    public SceneObject Object { get; }
    public Transform Transform => Object.Transform;
    public CapsuleCollider Hitbox { get; }
    public PawnSkinAnimatorHandler AnimatorHandler { get; }

    /// <summary>The first one shows the body.</summary>
    public SkinnedRenderer[] Renderers { get; }

    public Transform PeakPoint => _points.Peak;
    public Transform BodyPoint => _points.Body;
    public Transform HolsterPoint => _points.Holster;

    /// <summary>The position above the head.</summary>
    public Vector3 BillboardPosition => PeakPoint.Position + BillboardOffset;

    /// <summary>Half way up the figure, as tall as it was when this was first asked.</summary>
    public Vector3 CenterPosition => Transform.Position + BodyPoint.Up * (_centerOffset ??= (PeakPoint.Position.Y - Transform.Position.Y) / 2);

    public Transform GetEquipmentPoint(PawnEquipmentSlot slot) =>
        _equipmentPoints.GetValueOrDefault(slot) ?? throw new ArgumentException($"{Object.Name} has no point for {slot}", nameof(slot));

    /// <summary>Puts this gear on, in place of what was worn.</summary>
    public void CombineMeshes(IEnumerable<Mesh?> meshes)
    {
        var body = _initialMesh ?? throw new InvalidOperationException($"{Object.Name} has no body to put gear on");
        var combined = BonesMeshCombiner.CombineMeshes(new BonesMeshCombineRequest(meshes, body, body.BindPoses, Renderers[0].Bones));
        _combinedMesh?.Dispose();
        Renderers[0].SharedMesh = _combinedMesh = combined;
    }

    public void SetRendererLayer(int layer)
    {
        foreach (var renderer in Renderers) renderer.Object.Layer = layer;
    }

    /// <summary>Leaves the figure as its template has it, for whoever gets it next.</summary>
    public void Dispose()
    {
        AnimatorHandler.Events.Clear();
        for (var i = 0; i < Renderers.Length; i++) Renderers[i].Object.Layer = _initialLayers[i];
        if (_combinedMesh is null) return;
        Renderers[0].SharedMesh = _initialMesh;
        _combinedMesh.Dispose();
        _combinedMesh = null;
    }
}
