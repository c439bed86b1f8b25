/*
 * Asks the configuration server for its time and turns a failed request into a sentinel value, so
 * that callers compare numbers instead of catching exceptions. The caller's cancellation still
 * comes through as an exception.
 */
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

internal static class PlexoraServerManager
{
    public const int Unreachable = -1;

    /// <summary>The configuration server's Unix time, or <see cref="Unreachable"/>.</summary>
    public static async Task<int> GetServerTime(CancellationToken canceller)
    {
        var time = new PlexoraServerTime();
        try
        {
            var text = await PlexoraWeb.GetText($"{PlexoraSettings.Current.ConfigServer}/info", useAuth: true, canceller);
            if (!LenientJson.TryFill(time, text)) Log.Warning("Error parsing server response: it isn't a JSON object.");
        }
        catch (HttpRequestException)
        {
            // Being offline is an answer here, not a fault.
        }
        return time.Seconds;
    }

    private sealed class PlexoraServerTime
    {
        /// <summary>
        /// A failed request leaves this initial value in place, which is how GetServerTime comes to
        /// return Unreachable.
        /// </summary>
        [JsonKey("ts_int")] public int Seconds = Unreachable;
    }
}
