using Engine;
using Tarnwick.Pawns;

namespace Tarnwick.Npcs.Behaviours;

/// <summary>With <c>MustReachTarget</c> the NPC doesn't give up before it has caught up with the point once.</summary>
public record struct NpcTrackPointBehaviourRequest(
    Npc Npc, Transform Point, bool MustReachTarget, float AgentStoppingDistance, float AgentMovementSpeed) : INpcBehaviourRequest;

public readonly struct NpcTrackPointBehaviourResponse : INpcBehaviourResponse;

/// <summary>A chase. It ends when the target falls, or has been out of sight for as long as the NPC remembers it.</summary>
public sealed class NpcTrackPointBehaviour(NpcTrackPointBehaviourRequest request)
    : NpcWalkBehaviour<NpcTrackPointBehaviourResponse>("Tracking Point", request.Npc)
{
    private readonly Pawn? _targetPawn = request.Point.Get<Pawn>();
    private bool _mayGiveUp = !request.MustReachTarget;
    private double? _escapeTime;

    public override void Update()
    {
        // The target may have fallen before the chase began.
        if (!request.Point.IsAlive() || _targetPawn is { Alive: false })
        {
            Finish();
            return;
        }
        var distance = DistanceTo(request.Point.Position);
        _mayGiveUp |= distance <= request.AgentStoppingDistance;
        if (!_mayGiveUp) return;
        if (distance < Stat("visibility-distance")) _escapeTime = null;
        else if (_escapeTime is null) _escapeTime = Time.Now + Stat("short-term-memory-duration");
        else if (Time.Now >= _escapeTime) Finish();
    }

    protected override void SetUp()
    {
        _targetPawn?.OnDeath += OnTargetDeath;
        SetUpAgent(request.AgentMovementSpeed, request.AgentStoppingDistance);
        Movement.TargetPoint = request.Point;
    }

    protected override void CleanUp()
    {
        Movement.TargetPoint = null;
        _targetPawn?.OnDeath -= OnTargetDeath;
    }

    private float Stat(string id) => Pawn.Traits.Stats.Get(id)?.Value ?? 0;

    private void OnTargetDeath(ITarget? attacker) => Finish();
}
