using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Combat;

// TODO: Finding targets and attacking are missing.
/// <summary>Whom a pawn fights, and whether it may. It doesn't look for targets by itself: pawns hold no tools yet.</summary>
public sealed class PawnCombat : Component
{
    private readonly RequestSet _disableRequests = new();
    private readonly RequestSet _combatRequests = new();
    private Pawn _pawn = null!;
    private AssetManager _assetManager = null!;
    private ITarget? _focus;

    public event Action? OnCombatEnter;
    public event Action? OnCombatExit;
    public event Action? OnAttackStart;
    public event Action? OnAttackEnd;

    public bool InCombat => !_combatRequests.Empty;

    /// <summary>Resource nodes may be targeted.</summary>
    public bool GatherResources { get; set; } = true;

    public LayerMask FocusLayerMask => _pawn.Entity.AttackLayer;

    public Vector3 VisibilityOriginPosition => Transform.Position + Transform.Up * 0.5f;

    public ITarget? Focus
    {
        get => _focus;
        internal set
        {
            if (_focus == value) return;
            _focus = value;
            (value is null ? OnAttackEnd : OnAttackStart).TryInvoke();
        }
    }

    public void Construct(Pawn pawn, AssetManager assetManager) => (_pawn, _assetManager) = (pawn, assetManager);

    /// <summary>Finds the target that a collider belongs to. The pawn itself and whatever lies below its feet are no targets.</summary>
    public bool TryGetTarget(Collider? collider, [NotNullWhen(true)] out ITarget? target)
    {
        target = collider is null || Transform.Position.Y > collider.Bounds.Max.Y ? null : collider.Object.GetInParents<ITarget>();
        if (ReferenceEquals(target, _pawn)) target = null;
        return target is not null;
    }

    /// <summary>Tells whether a target lies within an angle in front of the pawn, with no obstacle between them.</summary>
    public bool TargetVisible(ITarget target, int angle)
    {
        var way = target.AlignedPosition - VisibilityOriginPosition;
        if (angle < 360 && Vector3.Dot(Transform.Forward, way.Flattened().Normalized()) < MathF.Cos(float.DegreesToRadians(angle / 2f))) return false;
        if (!Physics.Raycast(new Ray(VisibilityOriginPosition, way.Normalized()), out var hit, way.Length(), _assetManager.Data.LayerMasks.Obstacles))
            return true;
        // TODO: A resource node must not hide the nodes that it lists as its blockers.
        return TryGetTarget(hit.Collider, out var first) && first == target;
    }

    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId)) Enabled = true;
    }

    public void Disable(string requestId)
    {
        if (!_disableRequests.Add(requestId)) return;
        Enabled = false;
        Focus = null;
    }

    public void EnterCombat(string requestId)
    {
        if (_combatRequests.Add(requestId)) OnCombatEnter.TryInvoke();
    }

    public void ExitCombat(string requestId)
    {
        if (_combatRequests.Remove(requestId)) OnCombatExit.TryInvoke();
    }
}
