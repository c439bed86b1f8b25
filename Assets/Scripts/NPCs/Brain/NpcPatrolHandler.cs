using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Npcs.Behaviours;
using Tarnwick.Npcs.Patrols;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Npcs.Brain;

/// <summary>Walks an NPC's schedules one after another without an end, and pauses while the NPC is after somebody.</summary>
public sealed class NpcPatrolHandler(ILogger logger, NpcBehaviourFactory behaviours, Npc npc, NpcAggroHandler aggro)
{
    // The behaviours are reused, so that a patrol makes no garbage.
    private readonly Dictionary<NpcPatrolPoint, NpcApproachPointBehaviour> _approaches = [];
    private readonly NpcIdleBehaviour _idle = behaviours.CreateIdle(new NpcIdleBehaviourRequest(npc));
    private Phase _phase;
    private int _scheduleIndex;
    private NpcPatrolSchedule _schedule;

    // A step is the walk to one point. The steps are counted over all passes of the schedule.
    private int _step, _stepCount;
    private int _nextExpression;
    private PawnExpressionClip? _expression;
    private double _waitEnd;

    private enum Phase
    {
        Off,
        BeforeSchedule,
        BeforePoint,
        Approaching,
        Reached,
        Leaving,
    }

    public event Action<NpcPatrolSchedule>? OnScheduleCompleted;

    /// <summary>When it is set before <see cref="Schedules"/>, the patrol starts with a random schedule.</summary>
    public bool RandomizeSchedule { get; set; }

    /// <summary>An invalid list is logged and ignored.</summary>
    public IReadOnlyList<NpcPatrolSchedule> Schedules
    {
        get;
        set
        {
            if (FindMistake(value) is { } mistake)
            {
                logger.Error(mistake, npc.Object);
                return;
            }
            if (field.SequenceEqual(value)) return;
            field = value;
            _scheduleIndex = RandomizeSchedule ? Rng.Range(0, value.Count) : 0;
        }
    } = [];

    public bool Patrolling => _phase != Phase.Off;

    private NpcPatrolPoint Point => _schedule.PointAt(_step);

    /// <summary>A schedule that was stopped starts again from its first point.</summary>
    public void Start()
    {
        Stop();
        aggro.OnTargetFound += Interrupt;
        _phase = Phase.BeforeSchedule;
    }

    public void Stop()
    {
        aggro.OnTargetFound -= Interrupt;
        _phase = Phase.Off;
    }

    /// <summary>The brain calls this in every frame. At most one schedule ends in a frame, so those without repetitions can't hang the game.</summary>
    internal void Update()
    {
        if (aggro.Target is not null) return;
        if (_phase == Phase.Approaching && _approaches[Point].Stopped) Arrive();
        if (_phase == Phase.Reached && !Waiting()) PlayNextExpression();
        if (_phase == Phase.Leaving && !Waiting()) GoTo(_step + 1);
        else if (_phase == Phase.BeforeSchedule) StartSchedule();
        if (_phase == Phase.BeforePoint) Approach();
    }

    private static string? FindMistake(IReadOnlyList<NpcPatrolSchedule>? schedules)
    {
        if (schedules is null) return "Patrol schedules must not be null";
        if (schedules.Count == 0) return "Patrol schedules must not be empty";
        var minimum = schedules.Count == 1 ? 2 : 1;
        foreach (var schedule in schedules)
        {
            if (schedule.Points.Length < minimum) return $"Patrol schedule must have at least {minimum} point/s";
            if (Array.FindIndex(schedule.Points, point => !point.Destination.IsAlive()) is var index and >= 0)
                return $"Patrol point ({index}) has no destination";
        }
        return null;
    }

    private bool Waiting() => Time.Now < _waitEnd || npc.Pawn.Expressions.Playing(_expression);

    private void StartSchedule()
    {
        _schedule = Schedules[_scheduleIndex];
        _stepCount = _schedule.Repetitions.Random * _schedule.PassLength;
        GoTo(0);
    }

    private void GoTo(int step)
    {
        (_step, _phase) = (step, step < _stepCount ? Phase.BeforePoint : Phase.BeforeSchedule);
        if (_phase == Phase.BeforePoint) return;
        _scheduleIndex = (_scheduleIndex + 1) % Schedules.Count;
        OnScheduleCompleted.TryInvoke(_schedule);
    }

    private void Approach()
    {
        var point = Point;
        if (!_approaches.TryGetValue(point, out var approach))
        {
            var (brakes, speed) = (point.StartDelay > 0 || point.EndDelay > 0, 1 + 2 * Math.Clamp(point.MovementSpeed, 0, 1));
            approach = _approaches[point] = behaviours.CreateApproachPoint(new NpcApproachPointBehaviourRequest(npc, point.Destination, brakes, speed, 0));
        }
        (npc.Brain.Behaviour, _phase) = (approach, Phase.Approaching);
    }

    private void Arrive()
    {
        var point = Point;
        (_phase, _nextExpression, _expression, _waitEnd) = (Phase.Reached, 0, null, Time.Now + point.StartDelay);
        if (point is { StartDelay: <= 0, EndDelay: <= 0, Expressions: [] }) return;
        npc.Brain.Behaviour = _idle;
        npc.Pawn.Movement.LookDirection = point.Destination.Forward;
    }

    private void PlayNextExpression()
    {
        if (_nextExpression < Point.Expressions.Length) npc.Pawn.Expressions.Play(_expression = Point.Expressions[_nextExpression++]);
        else (_phase, _waitEnd) = (Phase.Leaving, Time.Now + Point.EndDelay);
    }

    /// <summary>After a chase the NPC resumes its walk to the point, but it skips the rest of a wait there.</summary>
    private void Interrupt()
    {
        if (npc.Pawn.Expressions.Playing(_expression)) npc.Pawn.Expressions.Stop();
        (_expression, _waitEnd) = (null, 0);
        if (_phase == Phase.Approaching) _phase = Phase.BeforePoint;
        else if (_phase == Phase.Reached) _phase = Phase.Leaving;
    }
}
