using System.Collections.Generic;
using System.Globalization;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Shop;

/// <summary>Reads the additional properties that make a store item an offer of the shop.</summary>
internal static class OfferProperties
{
    extension(StoreItem item)
    {
        public string? OfferType => Text(item, "offer_type");
        public string Appearance => Text(item, "appearance") ?? "Always";
        public bool IsTimed => item.Appearance == "Timed";
        public string? FirstId => Text(item, "first_offer_id");
        public string? NextId => Text(item, "next_offer_id");
        public string? PreviousId => Text(item, "previous_offer_id");
        public string? DailyId => Text(item, "daily_offer_id");
        public string[] PackIds => Text(item, "offer_pack_ids")?.Split(", ") ?? [];
        public int Duration => int.TryParse(Text(item, "duration"), NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) ? seconds : 0;

        /// <summary>Its claim unlocks the offer.</summary>
        public string? Objective => Text(item, "objective");
    }

    private static string? Text(StoreItem item, string name) => item.AdditionalProperties.GetValueOrDefault(name) is { Length: > 0 } text ? text : null;
}
