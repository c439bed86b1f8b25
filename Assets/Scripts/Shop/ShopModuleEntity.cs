using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Server.Shop;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Shop;

/// <summary>One titled block of offers on the shop screen.</summary>
public sealed class ShopModuleEntity(ShopModuleDefinitionResponse definition, ShopModuleRecord record, IReadOnlyList<ShopOfferRecord?> offerRecords)
{
    /// <summary>The server has sent the module's cards and timer, changed or not.</summary>
    public event Action? OnIndexesUpdated;

    public ShopModuleId Id { get; } = new(record.Id);

    /// <summary>The record holds the layout of the module's grid.</summary>
    public ShopModuleRecord Record => record;
    public string Name => record.Name;
    public string Category => record.ShopCategory;
    public IReadOnlyList<ModuleRule> Rules => record.Rules;
    public string Title => definition.Title;
    public int Order => definition.Order;
    public ShopModuleType Type { get; } = Enum.TryParse<ShopModuleType>(definition.Type, out var type) ? type : default;
    public int RefreshCardDuration => definition.RefreshCardDuration;
    public int CardCount => definition.CardCount;

    /// <summary>All offers in the server's order. An offer without a record leaves a null.</summary>
    public IReadOnlyList<ShopOfferRecord?> ShopOfferRecords => offerRecords;

    /// <summary>The countdown to the next refresh, if the module has one.</summary>
    public Timer? Timer { get; private set; }
    public bool Unlocked { get; set; } = record.Rules.Count == 0;
    public int[] CardIndexes { get; private set; } = [];

    /// <summary>The module shows only the offers that the server has drawn.</summary>
    public bool DrawsCards => Type is ShopModuleType.Sequential or ShopModuleType.Random;

    public IEnumerable<ShopOfferRecord> RecordsOnShow =>
        (DrawsCards ? CardIndexes.Take(CardCount).Select(index => offerRecords.ElementAtOrDefault(index)) : offerRecords).OfType<ShopOfferRecord>();

    public bool Lists(ShopOfferId offerId) => offerRecords.Any(offer => offer?.Id == offerId.Value);

    public void Patch(ShopModulePatchRequest request)
    {
        Timer = request.Timer;
        if (request.Response is not { } state) return;
        CardIndexes = state.CardIndexes;
        OnIndexesUpdated.TryInvoke();
    }
}

public readonly record struct ShopModulePatchRequest(ShopModuleResponse? Response, Timer? Timer);
