using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Hands the player's actions to whoever listens, unless somebody has switched the controls off.</summary>
public sealed class PlayerControls : Component
{
    private readonly HashSet<string> _disableRequests = [];
    private readonly Dictionary<string, List<Action<InputContext>>> _listeners = [];

    [Authored(Required = true)] public PlayerInput Input { get; private set; } = null!;

    public event Action? OnInputEnabled;

    public event Action? OnInputDisabled;

    public bool InputEnabled => _disableRequests.Count == 0;

    /// <summary>The controls work again once every id that disabled them has enabled them.</summary>
    public void Enable(string requestId)
    {
        if (!_disableRequests.Remove(requestId) || !InputEnabled) return;
        Input.ResetAll();
        OnInputEnabled.TryInvoke();
    }

    /// <summary>A stick or press that is held ends.</summary>
    public void Disable(string requestId)
    {
        var enabled = InputEnabled;
        if (!_disableRequests.Add(requestId) || !enabled) return;
        Input.ResetAll();
        OnInputDisabled.TryInvoke();
    }

    public void AddListener(string actionName, Action<InputContext> callback)
    {
        if (!_listeners.TryGetValue(actionName, out var callbacks)) _listeners.Add(actionName, callbacks = []);
        callbacks.Add(callback);
    }

    public void RemoveListener(string actionName, Action<InputContext> callback) => _listeners.GetValueOrDefault(actionName)?.Remove(callback);

    protected override void Waking() => Input.OnTriggered += OnTriggered;

    protected override void Destroying() => Input.OnTriggered -= OnTriggered;

    private void OnTriggered(InputContext context)
    {
        if (!InputEnabled || !_listeners.TryGetValue(context.Action.Name, out var callbacks)) return;
        foreach (var callback in callbacks.ToArray()) callback(context);
    }
}
