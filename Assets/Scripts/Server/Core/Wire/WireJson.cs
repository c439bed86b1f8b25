using System.Text.Json;

namespace Tarnwick.Server.Core;

/// <summary>The one set of JSON options for everything that travels between game and server.</summary>
public static class WireJson
{
    public static readonly JsonSerializerOptions Options = Create();

    static JsonSerializerOptions Create()
    {
        var options = new JsonSerializerOptions
        {
            AllowDuplicateProperties = false,
            RespectNullableAnnotations = true,
        };
        options.MakeReadOnly(populateMissingResolver: true);
        return options;
    }
}
