/*
 * Leads a pawn to a fixed position or to a Transform, on a base that the chase shares. SetUp
 * adjusts the navigation agent and gives the movement its target, Update only measures whether the
 * pawn has arrived, and CleanUp takes the target away. Finish runs CleanUp before it raises
 * OnFinish, so the old target is gone when the brain starts the next behaviour from that event.
 */
using System.Numerics;
using Engine;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Npcs.Behaviours;

public record struct NpcApproachPositionBehaviourRequest(
    Npc Npc, Vector3 Position, float AgentStoppingDistance, bool AgentAutoBraking, float AgentMovementSpeed) : INpcBehaviourRequest;

public record struct NpcApproachPointBehaviourRequest(
    Npc Npc, Transform Point, bool AgentAutoBraking, float AgentMovementSpeed, float AgentStoppingDistance) : INpcBehaviourRequest;

public readonly struct NpcApproachPositionBehaviourResponse : INpcBehaviourResponse;

public readonly struct NpcApproachPointBehaviourResponse : INpcBehaviourResponse;

/// <summary>The base of the behaviours that lead a pawn somewhere with its navigation agent.</summary>
public abstract class NpcWalkBehaviour<TResponse>(string info, Npc npc) : NpcBehaviour<TResponse>(info) where TResponse : struct, INpcBehaviourResponse
{
    /// <summary>An NPC has arrived when it is this much further away than its stopping distance.</summary>
    protected const float ArrivalMargin = 0.1f;

    protected Pawn Pawn => npc.Pawn;
    /// <summary>
    /// The cast throws for a pawn with another kind of movement, so these behaviours need an NPC's
    /// pawn.
    /// </summary>
    protected NpcPawnMovement Movement => (NpcPawnMovement)Pawn.Movement;

    protected float DistanceTo(Vector3 position) => Vector3.Distance(Pawn.Transform.Position, position);

    /// <summary>
    /// The pawn must have a navigation agent. Without autoBraking, as in a chase, the agent keeps
    /// the setting it had before.
    /// </summary>
    protected void SetUpAgent(float speed, float stoppingDistance, bool? autoBraking = null)
    {
        var agent = Pawn.NavigationAgent!;
        (agent.Speed, agent.StoppingDistance, agent.AutoBraking) = (speed, stoppingDistance, autoBraking ?? agent.AutoBraking);
    }
}

public sealed class NpcApproachPositionBehaviour(NpcApproachPositionBehaviourRequest request)
    : NpcWalkBehaviour<NpcApproachPositionBehaviourResponse>("Approaching Point", request.Npc)
{
    public override void Update()
    {
        // With a stopping distance of 0, as on the way home, it finishes within 0.1 of the
        // position; with 2, within 2.1.
        if (DistanceTo(request.Position) <= request.AgentStoppingDistance + ArrivalMargin) Finish();
    }

    protected override void SetUp()
    {
        SetUpAgent(request.AgentMovementSpeed, request.AgentStoppingDistance, request.AgentAutoBraking);
        Movement.TargetPosition = request.Position;
    }

    protected override void CleanUp() => Movement.TargetPosition = null;
}

public sealed class NpcApproachPointBehaviour(NpcApproachPointBehaviourRequest request)
    : NpcWalkBehaviour<NpcApproachPointBehaviourResponse>("Approaching Point", request.Npc)
{
    private float ArrivalDistance => request.AgentStoppingDistance + ArrivalMargin;

    public override void Update()
    {
        // A point that is gone ends the walk with the same response as an arrival. This is checked
        // first, so that its position isn't read any more.
        if (!request.Point.IsAlive() || DistanceTo(request.Point.Position) <= ArrivalDistance) Finish();
    }

    protected override void SetUp()
    {
        SetUpAgent(request.AgentMovementSpeed, ArrivalDistance, request.AgentAutoBraking);
        Movement.TargetPoint = request.Point;
    }

    protected override void CleanUp() => Movement.TargetPoint = null;
}
