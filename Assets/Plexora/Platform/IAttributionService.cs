using System.Threading.Tasks;

namespace PlexoraSpace;

/// <summary>A service that knows which advertising campaign led to the installation.</summary>
public interface IAttributionService
{
    void AddGlobalParameter(string name, string value);

    /// <summary>Starts it for production, with cost data and with sending in the background.</summary>
    void Start(string appToken, string externalDeviceId);

    Task<string?> GetDeviceId();

    Task<AttributionData?> GetAttribution();

    void TrackEvent(string token, string parameter, string value);

    /// <param name="impressions">How many adverts of this kind the player has seen, if they are counted.</param>
    void TrackAdRevenue(AdInfo ad, int? impressions);
}

public sealed record AttributionData(
    string Network, string Campaign = "", string AdGroup = "", string Creative = "", string TrackerToken = "", string TrackerName = "",
    string ClickLabel = "", string CostType = "", double? CostAmount = null, string CostCurrency = "", string InstallReferrer = "");
