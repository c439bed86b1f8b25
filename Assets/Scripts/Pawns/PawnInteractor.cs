/*
 * Keeps the set of interactables that the pawn is in and raises an event for each change.
 * PawnUtilityZoneHandler follows OnAdded and OnRemoved to swap tools.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns;

/// <summary>The pawn as zones see it. Switched off, it is in none.</summary>
public sealed class PawnInteractor : Component, IInteractor
{
    private readonly HashSet<IInteractable> _interactions = [];

    public event Action<IInteractable>? OnAdded;
    public event Action<IInteractable>? OnRemoved;
    public event Action<IInteractor>? OnDisabled;

    public Pawn Pawn { get; private set; } = null!;

    /// <summary>
    /// This is the live set and not a copy, so adding an interactable while enumerating it makes
    /// the enumeration throw.
    /// </summary>
    public IEnumerable<IInteractable> Interactions => _interactions;

    bool IInteractor.enabled => Enabled;

    public void Construct(Pawn pawn) => Pawn = pawn;

    public bool Add(IInteractable interaction)
    {
        // A second Add of the same interactable returns false and raises nothing, so listeners
        // hear of each entry once.
        if (!_interactions.Add(interaction)) return false;
        OnAdded.TryInvoke(interaction);
        return true;
    }

    public bool Remove(IInteractable interaction)
    {
        if (!_interactions.Remove(interaction)) return false;
        OnRemoved.TryInvoke(interaction);
        return true;
    }

    /// <summary>
    /// The set isn't emptied here. Entries leave it only through Remove, which raises OnRemoved.
    /// </summary>
    protected override void Disabling() => OnDisabled.TryInvoke(this);
}
