using System;
using System.Linq;
using Corvane.Utility;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Constructions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Interactions.Constructions;

/// <summary>One stage of a building site: what it needs, and what has been delivered.</summary>
public sealed class ConstructionPart(string title, long duration, ItemContainer[] requiredItems)
{
    /// <summary>A delivery for the requirement at this index has been sent.</summary>
    public event Action<int>? OnRequirementFill;

    /// <summary>The server has accepted the delivery.</summary>
    public event Action<int>? OnRequirementFilled;

    public string Title => title;

    public long Duration => duration;

    public ItemContainer[] RequiredItems => requiredItems;

    public ItemContainer[] FilledItems { get; private set; } = [];

    /// <summary>The default value means that the stage isn't built yet.</summary>
    public DateTime ConstructedAt { get; private set; }

    public bool Filled => requiredItems.All(required => ItemFilled(required.ItemId!.RecordId));

    public bool ItemFilled(string itemRecordId) => Find(FilledItems, itemRecordId)?.Amount >= Find(requiredItems, itemRecordId)?.Amount;

    public int GetRequirementIndex(string itemRecordId) => Array.FindIndex(requiredItems, required => required.ItemId?.RecordId == itemRecordId);

    public void FillRequirement(int index) => OnRequirementFill.TryInvoke(index);

    public void FilledRequirement(int index) => OnRequirementFilled.TryInvoke(index);

    /// <summary>Replies can overtake each other, so an empty value never clears a known one.</summary>
    public void Patch(ConstructionPayload.Part state)
    {
        if (state.Resources?.Values is { Count: > 0 } delivered)
            FilledItems = [.. delivered.Select(line => new ItemContainer(new ItemId(line.Key), line.Value.ToInt()))];
        if (state.ConstructedAt != 0) ConstructedAt = state.ConstructedAt.FromUnixTimestamp();
    }

    private static ItemContainer? Find(ItemContainer[] items, string recordId) => Array.Find(items, item => item.ItemId?.RecordId == recordId);
}
