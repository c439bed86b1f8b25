using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Hands the player's actions to whoever listens, unless somebody has switched the controls off.</summary>
public sealed class PlayerControls : Component
{
    private readonly RequestSet _disableRequests = new();
    private readonly Dictionary<string, Action<InputContext>?> _listeners = [];

    public event Action? OnInputEnabled;
    public event Action? OnInputDisabled;

    public PlayerInput Input { get; private set; } = null!;
    public PlayerMovementControls Movement { get; private set; } = null!;

    public void Construct(PlayerInput playerInput, PlayerMovementControls movementControls) => (Input, Movement) = (playerInput, movementControls);

    /// <summary>The controls work again once every id that disabled them has enabled them.</summary>
    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId)) Switch(true);
    }

    /// <summary>A stick or press that is held ends.</summary>
    public void Disable(string requestId)
    {
        if (_disableRequests.Add(requestId)) Switch(false);
    }

    public void AddListener(string actionName, Action<InputContext> callback) => _listeners[actionName] = _listeners.GetValueOrDefault(actionName) + callback;

    public void RemoveListener(string actionName, Action<InputContext> callback) =>
        _listeners[actionName] = _listeners.GetValueOrDefault(actionName) - callback;

    protected override void Starting()
    {
        Input.OnTriggered += OnTriggered;
        Input.ResetAll();
    }

    protected override void Destroying()
    {
        if (Input is not null) Input.OnTriggered -= OnTriggered;
    }

    private void Switch(bool enabled)
    {
        Enabled = enabled;
        Input.ResetAll();
        (enabled ? OnInputEnabled : OnInputDisabled).TryInvoke();
    }

    private void OnTriggered(InputContext context)
    {
        if (Enabled) _listeners.GetValueOrDefault(context.Action.Name).TryInvoke(context);
    }
}
