/*
 * Plays the pickup sound while enabled, on OnPicked and not on OnPick, so it is heard when the
 * reward is granted and not already at the touch.
 */
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;

namespace Tarnwick.Interactions.PickupNodes;

public sealed class PickupNodeAudio : Component
{
    private PickupNode _node = null!;
    private UISoundController _sounds = null!;

    public void Construct(PickupNode node, UISoundController sounds) => (_node, _sounds) = (node, sounds);

    protected override void Enabling() => _node.OnPicked.Add(Play);

    protected override void Disabling() => _node.OnPicked.Remove(Play);

    private void Play() => _sounds.Interaction(Sounds.InteractionsFeedback.OnPickUp);
}
