using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Skin;
using Tarnwick.ResourceNodes;
using Tarnwick.Tags;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.Utility;
using Tarnwick.Utility.Comparers;
using Tarnwick.Utility.Extensions;
using Animation = Tarnwick.Utility.Constants.AnimatorConstants.Pawn;

namespace Tarnwick.Pawns.Combat;

public readonly record struct PawnCombatDamageDealtEventArgs(ITarget Target, DamageContext Context);

/// <summary>
/// Makes a pawn fight by itself: while it stands still with a tool, it picks a target, turns to it and swings.
/// The attack animation sets the pace, because its "Attack" event deals the hit.
/// </summary>
public sealed class PawnCombat : Component
{
    private const int TARGET_BUFFER_SIZE = 50;
    private const float COMBAT_DURATION = 3;
    private const int AnyDirection = 360;
    private const string TimerRequest = "Timer";

    private readonly RequestSet _disableRequests = new();
    private readonly RequestSet _combatRequests = new();
    private readonly Collider[] _colliders = new Collider[TARGET_BUFFER_SIZE];
    private readonly List<ITarget> _availableTargets = new(TARGET_BUFFER_SIZE);

    // These are the nodes that need a better tool.
    private readonly List<ITarget> _unavailableTargets = new(TARGET_BUFFER_SIZE);
    private Pawn _pawn = null!;
    private PawnEntity _entity = null!;
    private Lazy<PawnUtilityZoneHandler> _utilityZoneHandler = null!;
    private DamageContextFactory _damageContextFactory = null!;
    private InfoPopupFactory _infoPopupFactory = null!;
    private AssetManager _assetManager = null!;
    private PawnSkin? _skin;

    // After a declined attack the pawn rests until it moves or is hit.
    private bool _declined;
    private bool _attacking;

    private enum ActionType
    {
        None = 0,
        Attack = 10,
        DeclinedAttack = 11,
    }

    public event Action? OnCombatEnter;
    public event Action? OnCombatExit;
    public event Action? OnAttackStart;
    public event Action? OnAttackEnd;
    public event Action<ITarget?>? OnFocusChange;

    /// <summary>Raised once for each target that a swing has hit.</summary>
    public event Action<PawnCombatDamageDealtEventArgs>? OnDamageDealt;

    public bool InCombat => !_combatRequests.Empty;

    /// <summary>Resource nodes may be targeted.</summary>
    public bool GatherResources { get; set; } = true;

    public LayerMask FocusLayerMask => _entity.AttackLayer;
    public float AttackHeight => _pawn.Collider.Height;
    public float AttackRadius => _entity.Traits.AttackRange?.Value ?? 0;
    public Vector3 VisibilityOriginPosition => Transform.Position + Transform.Up * 0.5f;

    public ITarget? Focus
    {
        get;
        internal set
        {
            if (field == value) return;
            field = value;
            OnFocusChange.TryInvoke(value);
            if (value is null) EndAttack();
            else if (Armed) StartAttack(value);
        }
    }

    /// <summary>The game time at which the pawn leaves combat unless it hits again, or 0.</summary>
    private double CombatEndTime
    {
        get;
        set
        {
            field = value;
            if (value > 0) EnterCombat(TimerRequest);
            else ExitCombat(TimerRequest);
        }
    }

    private LayerMask ObstacleLayerMask => _assetManager.Data.LayerMasks.Obstacles;
    private TargetComparer TargetComparer => field ??= new TargetComparer(Transform);
    private bool Armed => _entity.Equipment.Contains(PawnEquipmentSlot.MainHand);

    public void Construct(
        Pawn pawn, PawnEntity pawnEntity, Lazy<PawnUtilityZoneHandler> utilityZoneHandler, DamageContextFactory damageContextFactory,
        InfoPopupFactory infoPopupFactory, AssetManager assetManager)
    {
        (_pawn, _entity, _utilityZoneHandler) = (pawn, pawnEntity, utilityZoneHandler);
        (_damageContextFactory, _infoPopupFactory, _assetManager) = (damageContextFactory, infoPopupFactory, assetManager);
    }

    /// <summary>The pawn fights again once every id that disabled it has enabled it.</summary>
    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId)) Enabled = true;
    }

    public void Disable(string requestId)
    {
        if (!_disableRequests.Add(requestId)) return;
        Enabled = false;
        Focus = null;
        CombatEndTime = 0;
    }

    public void EnterCombat(string requestId)
    {
        if (_combatRequests.Add(requestId)) OnCombatEnter.TryInvoke();
    }

    public void ExitCombat(string requestId)
    {
        if (_combatRequests.Remove(requestId)) OnCombatExit.TryInvoke();
    }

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
        if (angle < AnyDirection && Vector3.Dot(Transform.Forward, way.Flattened().Normalized()) < MathF.Cos(float.DegreesToRadians(angle / 2f))) return false;
        if (!Physics.Raycast(new Ray(VisibilityOriginPosition, way.Normalized()), out var hit, way.Length(), ObstacleLayerMask)) return true;
        if (!TryGetTarget(hit.Collider, out var first)) return false;
        return first == target || (first is ResourceNode inFront && target is ResourceNode behind && inFront.BlockerNodes.Contains(behind));
    }

    /// <summary>Tells whether the pawn may attack a target: a pawn of another gang, or a node that its tool can break.</summary>
    public bool TargetValid(ITarget target) => target switch
    {
        Pawn other => !_entity.Tags.Shares(TagConstants.Keys.GANG, other.Entity.Tags),
        ResourceNode when !GatherResources => false,
        ResourceNode { RequiredEquipment: { } required } => _entity.Equipment.Contains(required),
        ResourceNode node => GatheringTool()?.Level >= node.Level,
        _ => true,
    };

    protected override void Waking()
    {
        if (_pawn.SkinHandler.Set) Adopt(_pawn.SkinHandler.Skin);
        _pawn.SkinHandler.OnChanged += Adopt;
        _pawn.OnDamageReceived += _ => _declined = false;
        _pawn.Movement.OnMoveStart += Interrupt;
        _entity.Equipment.OnChanged += OnEquipmentChanged;
    }

    protected override void Updating()
    {
        if (Focus is not null && !EngineObject.IsAlive(Focus)) Focus = null;
        if (_skin is null || !Armed) return;
        if (CombatEndTime > 0 && Time.Now >= CombatEndTime) CombatEndTime = 0;
        if (_pawn.Alive && !_pawn.Movement.Moving && !_declined && !_attacking) Search();
    }

    // A pawn that is hidden in mid-swing, as at a level change, must not come back swinging.
    protected override void Disabling() => Interrupt();

    protected override void Destroying() => _entity.Equipment.OnChanged -= OnEquipmentChanged;

    /// <summary>The old skin has dropped its listeners when it returned to its pool.</summary>
    private void Adopt(PawnSkin skin)
    {
        Interrupt();
        _skin = skin;
        skin.AnimatorHandler.Events.Add(Animation.Events.ATTACK, Hit);
        skin.AnimatorHandler.Events.Add(Animation.Events.DECLINE_ATTACK, DeclineHit);
    }

    private void Interrupt()
    {
        _declined = false;
        Focus = null;
    }

    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change) => CombatEndTime = 0;

    /// <summary>Inside a utility zone, ordinary nodes are measured against the tool that the zone has put away.</summary>
    private ToolItemEntity? GatheringTool()
    {
        if (!_entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool)) return null;
        return _utilityZoneHandler.Value is { Activated: true, UnequippedToolEntity: { } stowed } ? stowed : tool;
    }

    private void Search()
    {
        var half = Transform.Up * (AttackHeight - AttackRadius);
        var count = Physics.OverlapCapsule(Transform.Position + half, Transform.Position - half, AttackRadius, _colliders, FocusLayerMask);
        if (count == 0 && Focus is not { Available: false }) return;
        _availableTargets.Clear();
        _unavailableTargets.Clear();
        foreach (var collider in _colliders.AsSpan(0, count))
        {
            if (!TryGetTarget(collider, out var target) || !target.Available) continue;
            var list = TargetValid(target) ? _availableTargets : TooHard(target) ? _unavailableTargets : null;
            if (list is not null && !list.Contains(target) && TargetVisible(target, AnyDirection)) list.Add(target);
        }
        Focus = TargetComparer.First(_availableTargets) ?? TargetComparer.First(_unavailableTargets);
    }

    private bool TooHard(ITarget target) => GatherResources && target is ResourceNode { RequiredEquipment: null } node && GatheringTool()?.Level < node.Level;

    private void StartAttack(ITarget focus)
    {
        Engage(focus);
        if (_unavailableTargets.Contains(focus))
        {
            _declined = true;
            Play(ActionType.DeclinedAttack);
            return;
        }
        _attacking = true;
        _entity.Equipment.TryGet<ToolItemEntity>(PawnEquipmentSlot.MainHand, out var tool);
        if ((tool?.Skin.AttackAnimationClip ?? _entity.Record.AttackAnimationClip) is { } clip)
            _skin?.AnimatorHandler.Overrides[Animation.Overrides.ATTACK] = clip;
        Play(ActionType.Attack);
        OnAttackStart.TryInvoke();
    }

    private void EndAttack()
    {
        _attacking = false;
        Play(ActionType.None);
        OnAttackEnd.TryInvoke();
    }

    /// <summary>Turns the pawn to its focus and renews the combat timer.</summary>
    private void Engage(ITarget focus)
    {
        var way = focus.Transform.Position - Transform.Position;
        if (way.Length() > 0.001f) _pawn.Movement.LookDirection = way.Normalized();
        CombatEndTime = Time.Now + COMBAT_DURATION;
    }

    private void Play(ActionType action) => _skin?.AnimatorHandler.SetInteger(Animation.Keys.ActionType, (int)action);

    private void Hit()
    {
        // The clip still raises its event while it fades out after an attack has ended.
        if (!_attacking || _pawn.Movement.Moving || !_pawn.Alive || !_pawn.Equipment.TryGet<Tool>(PawnEquipmentSlot.MainHand, out var tool)) return;
        var focus = Focus;
        var context = _damageContextFactory.Create(focus);
        foreach (var target in tool.FindTargets())
        {
            if (!target.Available || (target is ResourceNode && focus is not ResourceNode)) continue;
            target.Damage(context);
            OnDamageDealt.TryInvoke(new PawnCombatDamageDealtEventArgs(target, context));
        }
        if (!ActiveAndEnabled) return;
        Search();
        if (focus is not null && Focus == focus) Engage(focus);
    }

    private void DeclineHit()
    {
        if (Focus is ResourceNode node && _pawn.Equipment.TryGet<Tool>(PawnEquipmentSlot.MainHand, out var tool) && tool.Entity.Level < node.Level)
        {
            _infoPopupFactory.CreateRequiredToolLevel(node.Level, Focus.AlignedPosition);
            node.DeclineDamage(_pawn);
        }
        // A real attack may have begun while the declined animation faded out.
        if (Focus is null || _unavailableTargets.Contains(Focus)) EndAttack();
    }
}
