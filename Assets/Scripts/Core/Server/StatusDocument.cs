/*
 * Gets the status document over HTTP and turns its JSON object into servers by id and a default.
 * Fetch sends the device's hash in the query and passes the text of a successful response to Read,
 * which splits off the default entry.
 */
using System;
using System.Collections.Generic;
using System.Net.Http;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace Tarnwick.Core.Server;

/// <summary>The directory of game servers as one status server sends it.</summary>
internal sealed record StatusDocument(IReadOnlyDictionary<string, ServerResponse> Servers, ServerResponse Default)
{
    private const string DefaultMember = "default";

    /// <summary>Every reason for having no document is an exception.</summary>
    public static async Task<StatusDocument> Fetch(string server, string deviceHash, CancellationToken canceller)
    {
        using var http = Connections.Open(new Uri(server), TimeSpan.FromSeconds(10));
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, $"{Routes.Status}?id={deviceHash}");
            using var response = await http.Exchange(request, canceller);
            return Read(await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync(canceller));
        }
        catch (OperationCanceledException late) when (!canceller.IsCancellationRequested)
        {
            // The caller didn't cancel, so this is a failure like others. ServerStatusService lets
            // cancellations through but retries after other exceptions, so the type decides
            // whether the search goes on.
            throw new TimeoutException("The status server does not answer", late);
        }
    }

    /// <summary>The server named as default is filed under its own id like the others.</summary>
    internal static StatusDocument Read(string text)
    {
        if (text.Length == 0) throw new InvalidOperationException("Empty response");
        var servers = JsonSerializer.Deserialize<Dictionary<string, ServerResponse>>(text, WireJson.Options);
        if (servers is null or { Count: 0 }) throw new InvalidOperationException("No servers");
        // With the keys "default" (id "a") and "b", the result has "b" and "a". The default's id
        // must not be among the other keys, because Add throws on a duplicate. Without a default
        // entry, chosen stays the empty struct.
        if (servers.Remove(DefaultMember, out var chosen) && chosen.NotDefault()) servers.Add(chosen.Id!, chosen);
        return new StatusDocument(servers, chosen);
    }
}
