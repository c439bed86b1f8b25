/*
 * Builds the advert events and hands them to PlexoraEvents, keeping no state of its own. The ad
 * formats supply most event names, while the private helpers turn adverts and errors into JSON
 * texts. A load, whether it succeeds or fails, sends two events: the result itself and then the
 * list of answers from the networks in the waterfall.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Text.Json.Nodes;

namespace PlexoraSpace;

/// <summary>The events about adverts, with the payloads that the analytics backend expects.</summary>
internal sealed class AdReports(PlexoraEvents events)
{
    public void Step(string name) => events.Send(name);

    public void ForPlacement(string name, string placement, bool batched) =>
        events.Send(new PlexoraEvent(name, placement) { Placement = placement, Batched = batched });

    public void Loaded(string name, AdInfo ad)
    {
        // An advert without a waterfall is reported with an empty name and the latency "0", so
        // both keys are present in either case.
        var payload = new JsonObject { ["waterfall_info_name"] = ad.Waterfall?.Name ?? "", ["waterfall_info_latency"] = $"{ad.Waterfall?.Latency ?? 0}" };
        events.Send(new PlexoraEvent(name, WithAd(payload, ad)) { Ad = ad, Batched = false });
        Waterfall(name, ad.Waterfall);
    }

    public void NotLoaded(string format, AdError error)
    {
        // The backend takes the latency of a rewarded load as a text and all others as numbers.
        var name = $"{format}_not_loaded";
        // Only banner failures are batched. With a latency of 350, a rewarded failure carries
        // "350" and an interstitial one 350.
        events.Send(new PlexoraEvent(name, ErrorPayload(error, latencyAsText: format == "rew")) { Batched = format == BannerAd.Format });
        Waterfall(name, error.Waterfall);
    }

    public void ShowFailed(string name, AdError error) => events.Send(new PlexoraEvent(name, ErrorPayload(error, latencyAsText: false)) { Batched = false });

    public void Shown(string name, AdInfo ad, string placement) =>
        events.Send(new PlexoraEvent(name, placement) { Placement = placement, Ad = ad, Batched = false });

    public void BannerShown(AdInfo ad) => events.Send(new PlexoraEvent("banner_shown") { Placement = BannerAd.Format, Ad = ad });

    public void Impression(string name, AdInfo ad, string placement, bool batched = false) =>
        events.Send(new PlexoraEvent(name, ImpressionPayload(ad, placement)) { Ad = ad, Batched = batched });

    public void Paid(string name, AdInfo ad, string placement) =>
        events.Send(new PlexoraEvent(name, ImpressionPayload(ad, placement)) { Placement = placement, Ad = ad, Batched = false });

    public void Networks(IEnumerable<MediatedNetwork> networks)
    {
        // The networks are keyed by name, so if a name comes twice the later entry replaces the
        // earlier one instead of throwing.
        var versions = new JsonObject();
        foreach (var network in networks)
            versions[network.Name] = new JsonObject { ["AdapterVersion"] = network.AdapterVersion, ["SdkVersion"] = network.SdkVersion };
        events.Send("networks_info", new JsonObject { ["network_info"] = versions }.ToJsonString());
    }

    private static string ImpressionPayload(AdInfo ad, string placement) => WithAd(new JsonObject { ["placement"] = placement }, ad);

    /// <summary>
    /// Adds the advert's fields to the payload it was given and returns the whole as text, so
    /// callers put their own keys in first. A revenue of 0.0125 becomes "1250". The invariant
    /// culture keeps the decimal separator a point on every device, and the format rounds to six
    /// decimals and avoids exponents.
    /// </summary>
    private static string WithAd(JsonObject payload, AdInfo ad)
    {
        payload["network"] = ad.NetworkName;
        payload["ad_unit_identifier"] = ad.AdUnitId;
        payload["network_placement"] = ad.NetworkPlacement;
        payload["creative_identifier"] = ad.CreativeId;
        payload["ad_info_placement"] = ad.Placement;
        // This is cents for a thousand impressions.
        payload["revenue_cpm"] = (ad.Revenue * 100 * 1000).ToString("0.######", CultureInfo.InvariantCulture);
        return payload.ToJsonString();
    }

    private static string ErrorPayload(AdError error, bool latencyAsText)
    {
        var latency = error.Waterfall?.Latency ?? 0;
        return new JsonObject
        {
            ["error_info"] = error.ToString(),
            ["waterfall_info_name"] = error.Waterfall?.Name ?? "",
            ["waterfall_info_latency"] = latencyAsText ? JsonValue.Create($"{latency}") : JsonValue.Create(latency),
        }.ToJsonString();
    }

    /// <summary>
    /// The event's name is built from the one it accompanies: "int_loaded" gives
    /// "waterfall_info_int_loaded". Without a waterfall the event is still sent, with "[]" as its
    /// payload.
    /// </summary>
    private void Waterfall(string eventName, AdWaterfall? waterfall)
    {
        var items = new JsonArray();
        foreach (var response in waterfall?.Responses ?? [])
        {
            // The cast selects the Add that takes a JsonNode; without it the compiler would choose
            // the generic overload.
            items.Add((JsonNode)new JsonObject
            {
                ["network_name"] = response.Network.Name,
                ["ad_load_state"] = response.State.ToString(),
                ["latency"] = $"{response.Latency}",
                ["error_code"] = response.Error?.Code ?? "",
                ["error_message"] = response.Error?.Message ?? "",
            });
        }
        events.Send($"waterfall_info_{eventName}", items.ToJsonString());
    }
}
