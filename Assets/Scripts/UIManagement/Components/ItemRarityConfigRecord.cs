/*
 * Maps a rarity id to the sprites, particles and effects that present it, from a list authored in
 * the asset. FindRarityRecordByID searches the list in order, so the first of two records with the
 * same id wins.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Misc;

namespace Tarnwick.UIManagement.Components;

/// <summary>How each rarity looks in the interface.</summary>
public sealed class ItemRarityConfigRecord : Asset
{
    [Authored] public List<ItemRarityUIRecord> ItemRarityRecords { get; private set; } = [];

    /// <summary>An unknown id is logged and gets an empty record.</summary>
    public ItemRarityUIRecord FindRarityRecordByID(string rarityID)
    {
        foreach (var record in ItemRarityRecords)
            if (record.Rarity?.Id == rarityID) return record;
        Log.Error($"Rarity with this {rarityID} was not found!");
        // The default struct has null in its fields, so callers must expect missing sprites and
        // effects.
        return default;
    }
}

[Authored]
public struct ItemRarityUIRecord
{
    public Rarity? Rarity;
    public Sprite? ResourceBackgroundSprite;
    public Sprite? SetBackgroundSprite;
    public ParticleSystem? ItemHighlightParticle;
    public SceneObject? BurstEffect;
    public SceneObject? LightEffect;
    public SceneObject? ItemTriggerEffect;
}
