using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Pawns;

namespace Tarnwick.ResourceNodes;

/// <summary>Keeps the player in sight while he swings: the nodes between him and the camera turn see-through.</summary>
public sealed class SeeThroughNodes : Component
{
    private const float Reach = 3;
    private const float Step = 0.25f;

    private readonly Collider[] _colliders = new Collider[32];
    private readonly List<(MeshRenderer Model, Material?[] Own)> _changed = [];
    private Pawn _pawn = null!;
    private CameraManager _camera = null!;

    [Authored(Required = true)] private Material material = null!;

    /// <summary>A node is in the way if it hides the pawn at this height.</summary>
    [Authored] private float height = 1;

    public void Construct(Pawn pawn, CameraManager camera) => (_pawn, _camera) = (pawn, camera);

    protected override void Starting() => _pawn.Combat.OnFocusChange += OnFocusChange;

    protected override void Destroying() => Restore();

    private void OnFocusChange(ITarget? focus)
    {
        Restore();
        if (focus is null) return;
        var count = Physics.OverlapSphere(_pawn.Transform.Position, Reach, _colliders, _pawn.Combat.FocusLayerMask);
        foreach (var collider in _colliders.AsSpan(0, count))
        {
            if (collider.Get<ResourceNode>() is not { } node || !Array.Exists(node.Stages, HidesPawn)) continue;
            foreach (var model in node.Stages)
            {
                _changed.Add((model, model.Materials));
                model.Material = material;
            }
        }
    }

    private bool HidesPawn(MeshRenderer model)
    {
        if (!model.ActiveAndEnabled || model.Material == material) return false;
        var chest = _pawn.Transform.Position + Vector3.UnitY * height;
        var (toCamera, bounds) = (Vector3.Normalize(_camera.Position - chest), model.Bounds);
        // The box round a wide node may hold the pawn itself, so the search starts a little away from it.
        for (var distance = 3 * Step; distance <= Reach; distance += Step)
            if (bounds.Contains(chest + toCamera * distance)) return true;
        return false;
    }

    private void Restore()
    {
        foreach (var (model, own) in _changed)
            if (model.IsAlive()) model.Materials = own;
        _changed.Clear();
    }
}
