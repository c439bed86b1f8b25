using System;

namespace Engine;

/// <summary>Makes players out of a template that carries a <see cref="PlayerInput"/>.</summary>
public sealed class PlayerInputManager : Component
{
    [Authored] public SceneObject? PlayerTemplate { get; set; }

    public bool JoiningEnabled { get; private set; }

    public void EnableJoining() => JoiningEnabled = true;

    /// <summary>The injection comes before any hook of the new player.</summary>
    public PlayerInput Join(Action<SceneObject>? inject = null)
    {
        if (!JoiningEnabled) throw new InvalidOperationException($"{Name} lets no players join");
        var template = PlayerTemplate ?? throw new InvalidOperationException($"{Name} has no player template");
        return Copies.Instantiate(template, null, inject).Get<PlayerInput>()
            ?? throw new InvalidOperationException($"the player template {template.Name} has no {nameof(PlayerInput)}");
    }
}
