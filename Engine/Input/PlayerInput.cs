using System;

namespace Engine;

/// <summary>One player's input: one map of actions at a time, and one event for all that they trigger.</summary>
public sealed class PlayerInput : Component
{
    [Authored(Required = true)] public InputActionSet Actions { get; set; } = null!;

    [Authored] private string map = "Player";

    private InputActionMap? _current;

    /// <summary>Any action of the current map started, was performed or was cancelled.</summary>
    public event Action<InputContext>? OnTriggered;

    public InputActionMap CurrentMap => _current ??= Actions[map];

    /// <summary>Running actions end; a control that is still held triggers the new map in the next frame.</summary>
    public void SwitchMap(string name)
    {
        if (CurrentMap.Name == name) return;
        CurrentMap.Disable();
        _current = Actions[name];
        if (ActiveAndEnabled) _current.Enable();
    }

    public void ResetAll() => Actions.Reset();

    protected internal override void Waking()
    {
        foreach (var each in Actions.Maps)
        {
            foreach (var action in each.Actions)
            {
                action.OnStarted += Pass;
                action.OnPerformed += Pass;
                action.OnCanceled += Pass;
            }
        }
    }

    protected internal override void Enabling() => CurrentMap.Enable();

    protected internal override void Disabling() => CurrentMap.Disable();

    protected internal override void Destroying()
    {
        foreach (var each in Actions.Maps)
        {
            foreach (var action in each.Actions)
            {
                action.OnStarted -= Pass;
                action.OnPerformed -= Pass;
                action.OnCanceled -= Pass;
            }
        }
    }

    private void Pass(InputContext context) => OnTriggered?.Invoke(context);
}
