/*
 * Makes a new behaviour for each request but doesn't start it: the brain's Behaviour setter stops
 * the old one, subscribes to the new and calls Start.
 */
namespace Tarnwick.Npcs.Behaviours;

public sealed class NpcBehaviourFactory
{
    public NpcIdleBehaviour CreateIdle(NpcIdleBehaviourRequest request) => new(request);

    public NpcApproachPositionBehaviour CreateApproachPosition(NpcApproachPositionBehaviourRequest request) => new(request);

    public NpcApproachPointBehaviour CreateApproachPoint(NpcApproachPointBehaviourRequest request) => new(request);

    public NpcTrackPointBehaviour CreateTrackPoint(NpcTrackPointBehaviourRequest request) => new(request);
}
