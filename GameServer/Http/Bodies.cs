/*
 * Request bodies are read into memory, unpacked if they are gzip, and parsed as JSON; answers go
 * out with their exact length. The generic reader builds on the plain one, and the writers all end
 * in the overload that takes bytes. Bad input leaves as a ServerError, which the error handling
 * turns into a response.
 */
using System;
using System.IO;
using System.IO.Compression;
using System.Text.Json;
using System.Threading.Tasks;
using GameServer.Core;
using Microsoft.AspNetCore.Http;
using Tarnwick.Server.Core;

namespace GameServer.Http;

/// <summary>Reads and writes the JSON of a request. No body is larger than the limit, packed or not.</summary>
internal static class Bodies
{
    public const int Largest = 1024 * 1024;

    public static async Task<ReadOnlyMemory<byte>> ReadAsync(HttpRequest request)
    {
        // Only a declared zero takes this way out. A request without a length, such as a chunked
        // one, has null here and is read to its end.
        if (request.ContentLength == 0) return default;
        var packed = request.Headers.ContentEncoding.ToString();
        if (packed is not ("" or "identity" or "gzip")) throw new ServerError(415, 3, "Only gzip is understood.");
        // The declared length is just a first size for the buffer, capped so that a header can't
        // reserve more than 1 MiB.
        var bytes = new MemoryStream((int)Math.Min(request.ContentLength ?? 0, Largest));
        try
        {
            if (packed == "gzip")
            {
                await using var unpacked = new GZipStream(request.Body, CompressionMode.Decompress);
                await CopyAsync(unpacked, bytes);
            }
            else await CopyAsync(request.Body, bytes);
        }
        catch (InvalidDataException)
        {
            throw ServerError.BadInput("The body is not gzip.");
        }
        // The buffer is handed out without a copy, and cut to Length because the array behind it
        // can be longer.
        return bytes.GetBuffer().AsMemory(0, (int)bytes.Length);
    }

    public static async Task<T> ReadAsync<T>(HttpRequest request) => RequestJson.Parse<T>((await ReadAsync(request)).Span);

    public static Task WriteAsync<T>(HttpResponse response, T value) =>
        WriteAsync(response, JsonSerializer.SerializeToUtf8Bytes(value, WireJson.Options));

    public static Task WriteNothingAsync(HttpResponse response) => WriteAsync(response, "{}"u8.ToArray());

    public static Task WriteAsync(HttpResponse response, byte[] json)
    {
        response.ContentType = "application/json";
        response.ContentLength = json.Length;
        return response.Body.WriteAsync(json, 0, json.Length);
    }

    private static async Task CopyAsync(Stream from, MemoryStream to)
    {
        var buffer = new byte[4096];
        int read;
        while ((read = await from.ReadAsync(buffer)) > 0)
        {
            // This counts unpacked bytes, so a small gzip body that swells past 1,048,576 is
            // refused before the excess is stored. Exactly that many still pass.
            if (to.Length + read > Largest) throw new ServerError(413, 3, "The body is too large.");
            to.Write(buffer, 0, read);
        }
    }
}
