/*
 * Tracks who wants the tool in the hand, searches for targets and runs the attack effect.
 * Construct must supply the renderer and effects before they are used. OnEquipped subscribes to
 * the pawn's combat events, which add or remove the combat wield request and start or stop the
 * effect; OnUnequipped and Destroying undo this. Wielded follows from the set of requests, and
 * OnWield and OnHolster fire when that set stops or starts being empty.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools.Skins;
using Tarnwick.Pawns;
using Tarnwick.ResourceNodes;
using Tarnwick.Tags;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy.Items.Tools;

/// <summary>The tool that a pawn carries. It is in the hand while anybody asks for that, and it finds what a swing hits.</summary>
public sealed class Tool : EquipableItem
{
    public const string ALWAYS_WIELD_REQUEST = "Always";
    public const string COMBAT_WIELD_REQUEST = "Combat";
    public const string ALWAYS_WIELD_TAG = "Tag_Feature_AlwaysWieldWeapon";
    private const int ANGLE = 130;
    private const float OFFSET_Y = 0.7f;
    /// <summary>
    /// Caps the colliders that one search can return. Further ones are left out, even if some of
    /// those found turn out not to be targets.
    /// </summary>
    private const int MaxTargets = 50;

    private readonly HashSet<string> _wieldRequests = [];
    private readonly HashSet<ITarget> _targets = new(MaxTargets);
    private readonly Collider[] _colliders = new Collider[MaxTargets];
    private MeshRenderer _renderer = null!;
    private ParticleSystem? _attackEffect;

    public event Action<Tool>? OnWield;
    public event Action<Tool>? OnHolster;

    public new ToolItemEntity Entity => (ToolItemEntity)base.Entity;
    public ToolSkinRecord Skin => Entity.Skin;
    public ToolEffects Effects { get; private set; } = null!;
    public bool Wielded => _wieldRequests.Count > 0;

    public bool AutoHolster =>
        Entity.Options.HasFlag(ToolOptions.AutoHolster) && !Pawn.Entity.Tags.Contains(TagConstants.Keys.FEATURE, ALWAYS_WIELD_TAG);

    public void Construct(MeshRenderer renderer, ToolEffects effects) => (_renderer, Effects) = (renderer, effects);

    public void Wield(string requestId)
    {
        // Just the first request raises the event. With "Always" and "Combat" both held, removing
        // "Combat" leaves the tool in the hand.
        if (_wieldRequests.Add(requestId) && _wieldRequests.Count == 1) OnWield.TryInvoke(this);
    }

    public void Holster(string requestId)
    {
        if (_wieldRequests.Remove(requestId) && !Wielded) OnHolster.TryInvoke(this);
    }

    /// <summary>Finds what a swing would hit now. The set is reused, so it is only valid until the next call.</summary>
    public HashSet<ITarget> FindTargets()
    {
        _targets.Clear();
        var (combat, holder) = (Pawn.Combat, Pawn.Transform);
        var radius = Pawn.Entity.Traits.AttackRange?.Value ?? 0;
        // The sphere's centre lies one radius ahead, so its near edge is at the pawn. With a range
        // of 2 it reaches from 0 to 4 units in front, at a height of 0.7.
        var center = holder.Position + holder.Up * OFFSET_Y + holder.Forward * radius;
        var count = Physics.OverlapSphere(center, radius, _colliders, combat.FocusLayerMask);
        // Reads just the filled part of the buffer, as the rest may hold colliders from an earlier
        // search. A target with several colliders enters the set once.
        foreach (var collider in _colliders.AsSpan(0, count))
            if (combat.TryGetTarget(collider, out var target) && CanHit(target) && combat.TargetVisible(target, ANGLE)) _targets.Add(target);
        return _targets;
    }

    public override void OnEquipped()
    {
        var combat = Pawn.Combat;
        combat.OnCombatEnter += OnCombatEnter;
        combat.OnCombatExit += OnCombatExit;
        combat.OnAttackStart += PlayAttackEffect;
        combat.OnAttackEnd += StopAttackEffect;
        // A tool equipped in mid-fight has missed the enter event, so its handler is called by
        // hand.
        if (combat.InCombat) OnCombatEnter();
        // This request stays until the tool is unequipped, since combat exit removes just its own.
        if (!AutoHolster) Wield(ALWAYS_WIELD_REQUEST);
    }

    public override void OnUnequipped()
    {
        Unsubscribe();
        StopAttackEffect();
        if (!Wielded) return;
        // Cleared before the event so that listeners which read Wielded already see false.
        _wieldRequests.Clear();
        OnHolster.TryInvoke(this);
    }

    public override void SetRendererLayer(int layer) => _renderer.Object.Layer = layer;

    protected override void Destroying()
    {
        Effects.Destroy();
        Unsubscribe();
    }

    /// <summary>
    /// A target that requires no particular equipment accepts this tool. For nodes the tool's level
    /// must reach the node's: level 3 hits a level 3 node but not level 4, unless the tool belongs
    /// to the utility set.
    /// </summary>
    private bool CanHit(ITarget target) => target.Available && (target.RequiredEquipment ?? Entity) == Entity && target switch
    {
        Pawn other => Pawn.Combat.TargetValid(other),
        ResourceNode node => Pawn.Combat.GatherResources && (Entity.Level >= node.Level || Entity.Sets?.ContainsKey(EquipmentSetConstants.UTILITY) is true),
        _ => true,
    };

    private void Unsubscribe()
    {
        var combat = Pawn.Combat;
        combat.OnCombatEnter -= OnCombatEnter;
        combat.OnCombatExit -= OnCombatExit;
        combat.OnAttackStart -= PlayAttackEffect;
        combat.OnAttackEnd -= StopAttackEffect;
    }

    private void OnCombatEnter() => Wield(COMBAT_WIELD_REQUEST);

    private void OnCombatExit() => Holster(COMBAT_WIELD_REQUEST);

    private void PlayAttackEffect()
    {
        // An upgrade in the middle of an attack changes the skin, and the old skin's effect must still end.
        if (_attackEffect != Skin.AttackEffect) StopAttackEffect();
        _attackEffect = Skin.AttackEffect;
        if (_attackEffect is not null) Effects.Play(_attackEffect, Skin.AttackEffectOrientation.Position, Skin.AttackEffectOrientation.Rotation);
    }

    private void StopAttackEffect()
    {
        if (_attackEffect is not null) Effects.Stop(_attackEffect);
        _attackEffect = null;
    }
}
