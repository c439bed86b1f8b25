using Engine;

namespace Tarnwick.Cutscenes;

// TODO: Playing the timeline is missing.
/// <summary>A piece of story in a level. It tells the <see cref="CutsceneHandler"/> when it plays.</summary>
public sealed class Cutscene : Component
{
    [Authored] public string Id { get; private set; } = "";
}
