using System;

namespace Tarnwick.Interactions;

/// <summary>Whoever can enter interaction zones.</summary>
public interface IInteractor
{
    /// <summary>A disabled one is not let in.</summary>
    bool enabled { get; }

    event Action<IInteractor>? OnDisabled;

    /// <summary>True when it was not inside yet.</summary>
    bool Add(IInteractable interaction);

    /// <summary>True when it was inside.</summary>
    bool Remove(IInteractable interaction);
}
