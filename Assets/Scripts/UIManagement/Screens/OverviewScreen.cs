namespace Tarnwick.UIManagement.Screens;

// TODO: The scene and all behaviour are missing.
/// <summary>What the player sees over the map and from the drone. It has no scene yet.</summary>
public sealed class OverviewScreen : UIScreen
{
    // TODO: This must call the drone's showcase of the current objective.
    public void Showcase() { }
}
