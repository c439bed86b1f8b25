using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Core;
using Tarnwick.Npcs.Behaviours;
using Tarnwick.Npcs.Patrols;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Utility.Extensions;
using ProcessManager = Tarnwick.Core.ProcessManager;

namespace Tarnwick.Npcs.Brain;

/// <summary>Walks an NPC's schedules one after another without an end, and pauses while the NPC is after somebody.</summary>
public sealed class NpcPatrolHandler(ILogger logger, ProcessManager processManager, NpcBehaviourFactory behaviours, Npc npc, NpcAggroHandler aggro)
{
    private readonly ProcessHandle _sequence = new("NpcPatrolHandler/Sequence");
    private readonly ProcessHandle _pointSequence = new("NpcPatrolHandler/Point Sequence");
    private PawnExpressionClip? _expression;
    private int _scheduleIndex;
    private bool _reached;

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

    public bool Patrolling => processManager.Running(_sequence);

    /// <summary>A schedule that was stopped starts again from its first point.</summary>
    public void Start()
    {
        Stop();
        aggro.OnTargetFound += InterruptPoint;
        processManager.Run(_sequence, WalkSchedules());
    }

    public void Stop()
    {
        aggro.OnTargetFound -= InterruptPoint;
        if (!processManager.IsAlive()) return;
        processManager.Kill(_sequence);
        processManager.Kill(_pointSequence);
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

    private IEnumerator WalkSchedules()
    {
        while (true)
        {
            var (schedule, startFrame) = (Schedules[_scheduleIndex], Time.Frame);
            for (var passes = schedule.Repetitions.Random; passes > 0; passes--)
                foreach (var point in schedule.Pass()) yield return Visit(point);
            // Schedules without any repetition would otherwise follow each other for ever within one frame.
            if (Time.Frame == startFrame) yield return null;
            _scheduleIndex = (_scheduleIndex + 1) % Schedules.Count;
            OnScheduleCompleted.TryInvoke(schedule);
        }
    }

    /// <summary>After a chase the NPC resumes its walk to the point, but it skips the rest of a wait there.</summary>
    private IEnumerator Visit(NpcPatrolPoint point)
    {
        for (_reached = false; !_reached;) yield return RunPointRoutine(Approach(point));
        if (point.StartDelay > 0 || point.EndDelay > 0 || point.Expressions.Length > 0) yield return RunPointRoutine(Arrive(point));
    }

    private IEnumerator RunPointRoutine(IEnumerator routine)
    {
        while (aggro.Target is not null) yield return null;
        processManager.Run(_pointSequence, routine);
        do yield return null;
        while (processManager.Running(_pointSequence));
    }

    private void InterruptPoint()
    {
        processManager.Kill(_pointSequence);
        if (npc.Pawn.Expressions.Playing(_expression)) npc.Pawn.Expressions.Stop();
    }

    private IEnumerator Approach(NpcPatrolPoint point)
    {
        var (brakes, speed) = (point.StartDelay > 0 || point.EndDelay > 0, 1 + 2 * Math.Clamp(point.MovementSpeed, 0, 1));
        var approach = behaviours.CreateApproachPoint(new NpcApproachPointBehaviourRequest(npc, point.Destination, brakes, speed, 0));
        approach.OnFinish += _ => _reached = true;
        npc.Brain.Behaviour = approach;
        while (!_reached) yield return null;
    }

    private IEnumerator Arrive(NpcPatrolPoint point)
    {
        npc.Brain.Behaviour = behaviours.CreateIdle(new NpcIdleBehaviourRequest(npc));
        npc.Pawn.Movement.LookDirection = point.Destination.Forward;
        if (point.StartDelay > 0) yield return new WaitSeconds(point.StartDelay);
        foreach (var expression in point.Expressions)
        {
            npc.Pawn.Expressions.Play(_expression = expression);
            while (npc.Pawn.Expressions.Playing(expression)) yield return null;
        }
        if (point.EndDelay > 0) yield return new WaitSeconds(point.EndDelay);
    }
}
