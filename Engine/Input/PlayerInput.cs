using System;

namespace Engine;

/// <summary>One player's input: one map of actions at a time, and one event for all that they trigger.</summary>
public sealed class PlayerInput : Component
{
    [Authored(Required = true)] private InputActionSet actions = null!;
    [Authored] private string map = "Player";

    private InputActionSet? _own;
    private InputActionMap? _current;

    /// <summary>Any action of the current map started, was performed or was cancelled.</summary>
    public event Action<InputContext>? OnTriggered;

    /// <summary>The player's own copy of the set, so that one who leaves doesn't switch off the one who comes.</summary>
    public InputActionSet Actions
    {
        get => _own ??= Listen(actions.Copy());
        set
        {
            _current?.Disable();
            (actions, _own, _current) = (value, null, null);
            if (ActiveAndEnabled) CurrentMap.Enable();
        }
    }

    public InputActionMap CurrentMap => _current ??= Actions[map];

    /// <summary>Running actions end; a control that is still held triggers the new map in the next frame.</summary>
    public void SwitchMap(string name)
    {
        if (CurrentMap.Name == name) return;
        var next = Actions[name];
        CurrentMap.Disable();
        _current = next;
        if (ActiveAndEnabled) _current.Enable();
    }

    public void ResetAll() => Actions.Reset();

    protected internal override void Enabling() => CurrentMap.Enable();

    protected internal override void Disabling() => CurrentMap.Disable();

    private InputActionSet Listen(InputActionSet own)
    {
        foreach (var action in own.Actions)
        {
            action.OnStarted += Pass;
            action.OnPerformed += Pass;
            action.OnCanceled += Pass;
        }
        return own;
    }

    private void Pass(InputContext context) => Guard.Raise(OnTriggered, context);
}
