using System;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Npcs.Behaviours;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Utility.Comparers;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Npcs.Brain;

/// <summary>Looks for a living pawn of another gang within the NPC's "aggro-range", taunts it and starts the chase.</summary>
public sealed class NpcAggroHandler(Npc npc, NpcBehaviourFactory behaviours, AssetManager assetManager)
{
    private const int TARGET_BUFFER_SIZE = 100;
    private const string CombatRequest = "Aggro";

    private readonly Collider[] _colliders = new Collider[TARGET_BUFFER_SIZE];
    private readonly List<ITarget> _candidates = [];
    private bool _scanning;
    private bool _mustReach;

    // This is the expression that plays before the chase starts.
    private PawnExpressionClip? _taunt;

    public event Action? OnTargetFound;
    public event Action? OnTargetLost;

    public Transform? Target { get; private set; }

    public TargetComparer TargetComparer => field ??= new TargetComparer(npc.Pawn.Transform);

    public void Start()
    {
        _scanning = true;
        Update();
    }

    /// <summary>Forgets the target without raising an event.</summary>
    public void Stop() => (_scanning, Target, _taunt) = (false, null, null);

    /// <summary>With <paramref name="mustReach"/> the NPC doesn't give up before it has caught up once, however far the target is.</summary>
    public void SetTarget(Transform? target, bool mustReach)
    {
        if (target == Target) return;
        (Target, _mustReach, _taunt) = (target, mustReach, null);
        if (target is null)
        {
            npc.Pawn.Combat.ExitCombat(CombatRequest);
            OnTargetLost.TryInvoke();
            return;
        }
        npc.Pawn.Combat.EnterCombat(CombatRequest);
        OnTargetFound.TryInvoke();
        if (npc.Brain.AggroExpressions.Random() is { } taunt) Taunt(target, taunt);
        else TrackTarget(target, mustReach);
    }

    public void TrackTarget(Transform target, bool mustReach) => npc.Brain.Behaviour =
        behaviours.CreateTrackPoint(new NpcTrackPointBehaviourRequest(npc, target, mustReach, npc.Brain.StoppingDistance, npc.Entity.Record.ChaseSpeed));

    /// <summary>The brain calls this in every frame.</summary>
    internal void Update()
    {
        if (!Target.IsAlive())
        {
            // A chase notices by itself that its target is gone, but a taunt doesn't.
            if (_taunt is not null) SetTarget(null, mustReach: false);
            if (_scanning) Scan();
        }
        // An expression that is cut short has no callback, so its end is looked for here.
        else if (_taunt is not null && !npc.Pawn.Expressions.Playing(_taunt))
        {
            _taunt = null;
            TrackTarget(Target, _mustReach);
        }
    }

    private void Scan()
    {
        var pawn = npc.Pawn;
        if (pawn.Traits.Stats.Get("aggro-range") is not { Value: > 0 and var range }) return;
        var count = Physics.OverlapSphere(pawn.Transform.Position, range, _colliders, assetManager.Data.LayerMasks.Attackables);
        _candidates.Clear();
        foreach (var collider in _colliders.AsSpan(0, count))
            if (collider.Object.GetInParents<Pawn>() is { Available: true } other && other != pawn && pawn.Combat.TargetValid(other)) _candidates.Add(other);
        if (TargetComparer.First(_candidates) is { } first) SetTarget(first.Transform, mustReach: false);
    }

    private void Taunt(Transform target, PawnExpressionClip taunt)
    {
        var pawn = npc.Pawn;
        npc.Brain.Behaviour = behaviours.CreateIdle(new NpcIdleBehaviourRequest(npc));
        pawn.Movement.LookDirection = (target.Position - pawn.Transform.Position).Flattened();
        pawn.Expressions.Play(_taunt = taunt);
        if (npc.Brain.AggroExpressionPopups.Random() is { } popup) pawn.Expressions.Popup(popup);
    }
}
