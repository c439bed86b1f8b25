namespace Tarnwick.Interactions.ClickActions;

/// <summary>A component that does one thing when a button or a building is pressed.</summary>
public interface IAction
{
    void Execute();
}
