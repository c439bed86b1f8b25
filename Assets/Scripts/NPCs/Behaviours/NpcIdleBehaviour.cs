/*
 * Keeps an NPC idle until its finish time, if it has one, or until the brain stops it. The time
 * counts from construction, not from Start: made at 10 with a duration of 2, it finishes in the
 * first Update at 12 or later.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Pawns.Expressions;

namespace Tarnwick.Npcs.Behaviours;

/// <summary>With a duration of 0 the NPC idles until it gets another behaviour.</summary>
public record struct NpcIdleBehaviourRequest(Npc Npc, float Duration = 0, bool PlayExpression = false) : INpcBehaviourRequest;

public readonly struct NpcIdleBehaviourResponse : INpcBehaviourResponse;

public sealed class NpcIdleBehaviour(NpcIdleBehaviourRequest request) : NpcBehaviour<NpcIdleBehaviourResponse>("Idle")
{
    private PawnExpressionClip? _clip;

    /// <summary>The game time at which it finishes, or 0 for never.</summary>
    public double FinishTime { get; set; } = request.Duration == 0 ? 0 : Time.Now + request.Duration;

    public override void Update()
    {
        if (FinishTime != 0 && Time.Now >= FinishTime) Finish();
    }

    protected override void SetUp()
    {
        // Random may yield no clip, and then the NPC idles without an expression.
        if (request.PlayExpression && (_clip = request.Npc.Brain.IdleExpressions.Random()) is not null) request.Npc.Pawn.Expressions.PlayLoop(_clip);
    }

    protected override void CleanUp()
    {
        // Another expression may have taken over since, and that one must not be cut off.
        if (_clip is not null && request.Npc.Pawn.Expressions.Playing(_clip)) request.Npc.Pawn.Expressions.Stop();
    }
}
