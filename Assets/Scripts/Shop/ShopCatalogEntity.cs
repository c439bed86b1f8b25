using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.Shop;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>A catalogue of offers with limited stock. Purchases earn experience, and each level adds offers.</summary>
public sealed class ShopCatalogEntity
{
    public ShopCatalogEntity(string id, ShopCatalogCodexResponse codex)
    {
        Id = id;
        AdditionalProperties = codex.AdditionalProperties ?? [];
        CatalogLevels = [.. codex.Levels.Select(Define).OrderBy(level => level.ExperienceToUnlock)];
        var offers = new Dictionary<string, Offer>();
        foreach (var (index, level) in CatalogLevels.Index())
            foreach (var (offerId, detail) in level.Offers) offers.TryAdd(offerId, new Offer(detail.ExperienceReward, detail.MaxStock, index, detail.Popular));
        OfferLevels = offers;
    }

    /// <summary>Raised before a patch, while the entity still holds the old values.</summary>
    public event Action? OnPatch;
    public event Action? OnPatched;

    public string Id { get; }
    public int Experience { get; private set; }
    public LevelDefinition[] CatalogLevels { get; }
    public IReadOnlyDictionary<string, Offer> OfferLevels { get; }
    public IReadOnlyDictionary<string, string> AdditionalProperties { get; }

    /// <summary>A stock of -1 is unlimited.</summary>
    public IReadOnlyDictionary<ShopOfferId, int> OffersStock { get; private set; } = new Dictionary<ShopOfferId, int>();

    /// <summary>The Unix time at which the stock was last refilled.</summary>
    public long RefilledAt { get; private set; }

    /// <summary>Each refill has a badge of its own, so one that was seen doesn't darken the next.</summary>
    public string BreadcrumbPath => $"{BreadcrumbService.CAMPAIGN_SHOP}.{Id}-{RefilledAt}";

    /// <summary>Every patch replaces this countdown.</summary>
    public Timer? RefillTimer { get; private set; }

    /// <summary>The number of levels that are reached.</summary>
    public int Level => CatalogLevels.Count(level => level.ExperienceToUnlock <= Experience);
    public bool MaxLevelReached => Level == CatalogLevels.Length;

    /// <summary>These two are empty when there is no such level.</summary>
    public LevelDefinition CurrentLevelDefinition => CatalogLevels.ElementAtOrDefault(Level - 1);
    public LevelDefinition NextLevelDefinition => CatalogLevels.ElementAtOrDefault(Level);

    /// <summary>The threshold of the level before the current one.</summary>
    public int PreviousLevelExperience => CatalogLevels.ElementAtOrDefault(Level - 2).ExperienceToUnlock;

    public int GetOfferLevel(ShopOfferId id) => OfferLevels.GetValueOrDefault(id.Value).Level;

    public bool OfferPopular(ShopOfferId id) => OfferLevels.GetValueOrDefault(id.Value).Popular;

    public void Patch(ShopCatalogPatchRequest request)
    {
        OnPatch.TryInvoke();
        (Experience, OffersStock, RefilledAt, RefillTimer) = request;
        OnPatched.TryInvoke();
    }

    private static LevelDefinition Define(ShopCatalogCodexResponse.Level level) => new(level.Id, level.Title, level.Constraints.Min,
        level.Offers.ToDictionary(offer => offer.Key, offer => new LevelDefinition.OfferDetailDefinition(
            offer.Value.Experience, offer.Value.Stock, offer.Value.Popular)));

    public readonly record struct LevelDefinition(
        string Id, string Title, int ExperienceToUnlock, IReadOnlyDictionary<string, LevelDefinition.OfferDetailDefinition> Offers)
    {
        public readonly record struct OfferDetailDefinition(int ExperienceReward, int MaxStock, bool Popular);
    }

    /// <summary>Its level is an index into <see cref="CatalogLevels"/>.</summary>
    public readonly record struct Offer(int ExperienceReward, int MaxStock, int Level, bool Popular);

    public static class AdditionalPropertiesKeys
    {
        public const string POPUP_TITLE = "popup_title";
        public const string POPUP_DESCRIPTION = "popup_description";
    }
}

public readonly record struct ShopCatalogPatchRequest(int Experience, IReadOnlyDictionary<ShopOfferId, int> Offers, long RefilledAt, Timer RefillTimer);
