using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tags;

/// <summary>Gives tags to something that is no pawn, and lets it enter interaction zones.</summary>
public sealed class TagComponent : Component, IInteractor
{
    private readonly HashSet<IInteractable> _interactions = [];

    [Authored] private Tag[] tags = [];

    public event Action<IInteractor>? OnDisabled;

    bool IInteractor.enabled => Enabled;

    /// <summary>Whether it carries any of them, by name.</summary>
    public bool Exists(IEnumerable<Tag> wanted)
    {
        foreach (var tag in wanted)
            if (Array.Exists(tags, own => own.Name == tag.Name)) return true;
        return false;
    }

    public bool Add(IInteractable interaction) => _interactions.Add(interaction);

    public bool Remove(IInteractable interaction) => _interactions.Remove(interaction);

    protected override void Disabling() => OnDisabled.TryInvoke(this);
}
