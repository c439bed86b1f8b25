/*
 * Clients run procedures here, either one per POST or many over one web socket. Both ways find the
 * realm and token, look the procedure up, let it read the body and pass the result to the realm's
 * CallAsync. Over HTTP the reply number travels in a header and errors rise to the middleware;
 * over the socket both travel inside a JSON frame, matched to its request by the sequence number.
 */
using System;
using System.Buffers;
using System.Globalization;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using GameServer.Core;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Extensions.Logging;
using Tarnwick.Server.Core;
using Tarnwick.Server.Transport;

namespace GameServer.Http;

/// <summary>Procedure calls, over HTTP and over the socket.</summary>
internal static class CallRoutes
{
    public static void MapCalls(this IEndpointRouteBuilder app, Realms realms, ProcedureMap procedures, ILogger logger, CancellationToken stop)
    {
        app.MapPost(Routes.Call + "{**id}", async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            var procedure = procedures.Find((string?)http.GetRouteValue("id") ?? "");
            // The body is read and turned into a runnable call before the realm is involved, so
            // malformed arguments fail without reaching CallAsync.
            var run = procedure.Read((await Bodies.ReadAsync(http.Request)).Span);
            var reply = await realm.CallAsync(token, procedure, run, RequestId(http.Request));
            http.Response.Headers[Routes.ReplyNumberHeader] = reply.Number.ToString(CultureInfo.InvariantCulture);
            await Bodies.WriteAsync(http.Response, reply.Json);
        });
        app.MapGet(Routes.Socket, async (HttpContext http) =>
        {
            var (realm, token) = http.Request.Caller(realms);
            if (!http.WebSockets.IsWebSocketRequest) throw ServerError.BadInput("This address is for web sockets.");
            var session = await realm.Accounts.SessionAsync(token);
            // It counts as open before the client can know, so that no notification is lost in between.
            var socket = new ClientSocket(session);
            await realm.Sockets.OpenAsync(socket);
            try
            {
                // ClientSocket awaits this callback before it receives again, so calls on one
                // socket run one at a time and their answers queue in the order of the requests.
                await socket.RunAsync(await http.WebSockets.AcceptWebSocketAsync(),
                    async message => socket.Send(await AnswerAsync(realm, token, procedures, message, logger)), stop);
            }
            finally
            {
                // Runs however the socket ends, even if the handshake fails, because the realm has
                // counted it as open since OpenAsync.
                await realm.Sockets.CloseAsync(socket);
            }
        });
    }

    /// <summary>
    /// A missing or empty header gives null. An id of 64 characters passes, and one of 65 is
    /// refused.
    /// </summary>
    private static string? RequestId(HttpRequest request) => request.Headers[Routes.RequestIdHeader].ToString() switch
    {
        "" => null,
        { Length: <= 64 } id => id,
        _ => throw ServerError.BadInput("The request id is too long."),
    };

    private static async Task<byte[]> AnswerAsync(Realm realm, SessionToken token, ProcedureMap procedures, ReadOnlyMemory<byte> message, ILogger logger)
    {
        // Stays 0 if the message can't be parsed, so the error frame for such a message carries
        // sequence 0.
        long sequence = 0;
        try
        {
            var call = JsonSerializer.Deserialize<SocketCall>(message.Span, WireJson.Options);
            sequence = call.Sequence;
            var procedure = procedures.Find(call.Procedure);
            // A call without a body leaves the element Undefined, which can't be serialized. That
            // and an explicit null both become zero bytes.
            var body = call.Body.ValueKind is JsonValueKind.Undefined or JsonValueKind.Null ? [] : JsonSerializer.SerializeToUtf8Bytes(call.Body);
            return Frame(sequence, await realm.CallAsync(token, procedure, procedure.Read(body), request: null));
        }
        catch (Exception e)
        {
            // Errors must become frames here: ClientSocket only catches broken connections and
            // cancellations, so anything else would end the whole socket instead of one call.
            return JsonSerializer.SerializeToUtf8Bytes(new SocketFrame { Sequence = sequence, Error = Errors.Explain(e, logger).Response }, WireJson.Options);
        }
    }

    private static byte[] Frame(long sequence, NumberedReply reply)
    {
        // The fixed text of the frame takes 27 bytes, which leaves 53 of the 80 for the two
        // numbers. It is a starting size, and the buffer grows if needed.
        var frame = new ArrayBufferWriter<byte>(reply.Json.Length + 80);
        using var writer = new Utf8JsonWriter(frame);
        writer.WriteStartObject();
        writer.WriteNumber("seq", sequence);
        writer.WriteNumber("number", reply.Number);
        writer.WritePropertyName("reply");
        // The reply is already JSON and is copied in unchecked, so it must be one complete value
        // or the whole frame is broken.
        writer.WriteRawValue(reply.Json, skipInputValidation: true);
        writer.WriteEndObject();
        // The writer holds its last bytes back until it is flushed, so this must come before
        // WrittenSpan is read.
        writer.Flush();
        return frame.WrittenSpan.ToArray();
    }
}
