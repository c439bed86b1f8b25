using System.Text.Encodings.Web;
using System.Text.Json;

namespace Tarnwick.Server.Core;

/// <summary>The one set of JSON options for everything that travels between game and server.</summary>
public static class WireJson
{
    public static readonly JsonSerializerOptions Options = Create();

    private static JsonSerializerOptions Create()
    {
        var options = new JsonSerializerOptions
        {
            AllowDuplicateProperties = false,
            RespectNullableAnnotations = true,
            // Nothing here ends up in a web page, and texts within texts stay readable.
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        };
        options.MakeReadOnly(populateMissingResolver: true);
        return options;
    }
}
