using Engine;

namespace Gallery;

/// <summary>Takes the events of a person's clips. Steps and blows are heard elsewhere.</summary>
internal sealed class AnimationEventReceiver : Component
{
    [Callable]
    private void Call(string text) { }
}
