using System.Collections.Generic;

namespace PlexoraSpace;

/// <summary>What the mediation tells about one advert.</summary>
/// <param name="Revenue">In US dollars.</param>
public sealed record AdInfo(
    string AdUnitId, string Format, string NetworkName, string NetworkPlacement, string Placement, string CreativeId, double Revenue,
    AdWaterfall? Waterfall = null);

public sealed record AdError(string Code, string Message, AdWaterfall? Waterfall = null)
{
    public override string ToString() => $"{Code}: {Message}";
}

/// <summary>The networks that were asked for an advert, in their order. Latencies are in milliseconds.</summary>
public sealed record AdWaterfall(string Name, long Latency, IReadOnlyList<AdNetworkResponse> Responses);

public sealed record AdNetworkResponse(MediatedNetwork Network, AdLoadState State, long Latency, AdError? Error = null);

public sealed record MediatedNetwork(string Name, string AdapterVersion, string SdkVersion);

public enum AdLoadState
{
    AdLoadNotAttempted,
    AdLoaded,
    FailedToLoad,
}

/// <summary>The answer of the second network. Exactly one of the two is set.</summary>
public sealed record AdBid(object? Response, AdError? Error = null);
