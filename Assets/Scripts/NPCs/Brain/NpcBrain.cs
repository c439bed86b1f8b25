using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Npcs.Behaviours;
using Tarnwick.Pawns.Expressions;
using Tarnwick.UIManagement.ExpressionPopups;

namespace Tarnwick.Npcs.Brain;

/// <summary>
/// Runs one behaviour at a time and picks the next when it finishes. The aggro and patrol handlers set behaviours too.
/// The template has it disabled, and the spawner enables it when the pawn is ready.
/// </summary>
public sealed class NpcBrain : Component
{
    private const float DISTANCE_ERROR_THRESHOLD = 0.1f;
    private const float PauseAfterChase = 2;
    private const float HomewardSpeed = 1;

    private Npc _npc = null!;
    private NpcBehaviourFactory _behaviours = null!;
    private Action<INpcBehaviourResponse>? _onFinish;

    public IReadOnlyList<PawnExpressionClip> SpawnExpressions { get; set; } = [];
    public IReadOnlyList<PawnExpressionClip> IdleExpressions { get; set; } = [];
    public IReadOnlyList<PawnExpressionClip> AggroExpressions { get; set; } = [];
    public IReadOnlyList<ExpressionPopupSettings> AggroExpressionPopups { get; set; } = [];

    public NpcAggroHandler Aggro { get; private set; } = null!;
    public NpcPatrolHandler Patrol { get; private set; } = null!;

    /// <summary>Switches the thinking on and off. An NPC whose level is merely hidden keeps its behaviour.</summary>
    public new bool Enabled
    {
        get => base.Enabled;
        set
        {
            if (value == base.Enabled) return;
            base.Enabled = value;
            if (value)
            {
                FollowState(_npc.State);
                _npc.OnStateChanged += FollowState;
            }
            else
            {
                _npc.OnStateChanged -= FollowState;
                Rest();
            }
        }
    }

    public INpcBehaviour? Behaviour
    {
        get;
        set
        {
            if (field is { Stopped: false }) field.Stop();
            field?.OnFinish -= _onFinish;
            field = value;
            value?.OnFinish += _onFinish ??= OnBehaviourFinish;
            value?.Start();
        }
    }

    /// <summary>The distance from which the NPC can hit its target.</summary>
    public float StoppingDistance => _npc.Pawn.Collider.Radius + _npc.Pawn.Combat.AttackRadius;

    public bool AtSpawnPosition => _npc.Pawn.SpawnDistance < StoppingDistance + DISTANCE_ERROR_THRESHOLD;

    public void Construct(Npc npc, NpcBehaviourFactory behaviours, NpcAggroHandler aggro, NpcPatrolHandler patrol) =>
        (_npc, _behaviours, Aggro, Patrol) = (npc, behaviours, aggro, patrol);

    protected override void Updating()
    {
        Aggro.Update();
        if (Behaviour is { Stopped: false } behaviour) behaviour.Update();
        Patrol.Update();
    }

    protected override void Destroying() => Rest();

    private void Rest()
    {
        Aggro.Stop();
        Patrol.Stop();
        Behaviour = null;
    }

    private void FollowState(NpcStateType state)
    {
        Rest();
        if (state == NpcStateType.Dynamic)
        {
            // The first scan runs at once and may already start a chase.
            Aggro.Start();
            if (Patrol.Schedules.Count > 0) Patrol.Start();
        }
        if (!Patrol.Patrolling && Behaviour is null && _npc.Pawn.Alive) Settle();
    }

    private void OnBehaviourFinish(INpcBehaviourResponse response)
    {
        if (!Enabled) return;
        if (response is NpcTrackPointBehaviourResponse) Aggro.SetTarget(null, mustReach: false);
        if (Patrol.Patrolling) return;
        switch (response)
        {
            case NpcIdleBehaviourResponse when !AtSpawnPosition:
                Behaviour = _behaviours.CreateApproachPosition(new NpcApproachPositionBehaviourRequest(_npc, _npc.Pawn.SpawnPosition, 0, true, HomewardSpeed));
                break;
            case NpcApproachPositionBehaviourResponse:
                if (AtSpawnPosition) _npc.Pawn.Movement.LookDirection = Vector3.Transform(Vector3.UnitZ, _npc.Pawn.SpawnRotation);
                Settle();
                break;
            case NpcApproachPointBehaviourResponse or NpcTrackPointBehaviourResponse:
                Behaviour = _behaviours.CreateIdle(new NpcIdleBehaviourRequest(_npc, PauseAfterChase));
                break;
            default:
                Behaviour = _behaviours.CreateIdle(new NpcIdleBehaviourRequest(_npc));
                break;
        }
    }

    /// <summary>The NPC idles without an end, and at its own place it plays an idle expression.</summary>
    private void Settle() => Behaviour = _behaviours.CreateIdle(new NpcIdleBehaviourRequest(_npc, PlayExpression: AtSpawnPosition));
}
