/*
 * Runs procedure calls and notifications over one web socket. ConnectAsync opens it and starts
 * Listen, which reads frames until the line ends. CallAsync numbers a call, keeps its pending
 * answer in _calls and sends it; Take finds the call by the number in the reply and completes it.
 * When Listen stops, End fails the calls still waiting and raises OnClosed. ConnectAsync must have
 * succeeded before CallAsync, which throws on a closed line.
 */
using System;
using System.Buffers;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Transport;

/// <summary>
/// The open line to the game server: procedure calls one way, notifications the other. Everything it tells arrives on
/// the game thread, never inside the call that caused it.
/// </summary>
public sealed class GameServerSocket(GameServerClient client)
{
    /// <summary>
    /// Calls without an answer yet, by sequence number. Take removes one when its answer comes,
    /// CallAsync when sending fails, and End the rest.
    /// </summary>
    private readonly Dictionary<long, TaskCompletionSource<string>> _calls = [];
    /// <summary>
    /// A web socket allows only one send at a time, so calls made together queue here.
    /// </summary>
    private readonly SemaphoreSlim _sending = new(1);
    private ClientWebSocket? _socket;
    /// <summary>
    /// The first call gets 1. It isn't reset for a new line, so a number is not used twice by this
    /// object.
    /// </summary>
    private long _sequence;

    public event Action? OnConnected;

    /// <summary>However a line ended that was once open.</summary>
    public event Action? OnClosed;

    public event Action<ServerNotification>? OnReceivedNotification;

    public bool IsConnected => _socket?.State is WebSocketState.Open;

    /// <summary>Gives up after so many seconds.</summary>
    public async Task ConnectAsync(GameServerSession session, bool appearOnline, int timeout, string language, CancellationToken canceller)
    {
        if (IsConnected) return;
        // The token goes out once, in the header of the opening request, so it has to be fresh
        // before the socket is made.
        await client.RenewIfDue(session, canceller);
        var socket = new ClientWebSocket();
        socket.Options.SetRequestHeader("Authorization", $"Bearer {session.AuthToken}");
        if (client.Address.IsLoopback) socket.Options.Proxy = null;
        // Ends the attempt on the caller's wish or after the timeout, whichever comes first. The
        // catch below tells them apart by looking at the caller's own token.
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(canceller);
        limit.CancelAfter(TimeSpan.FromSeconds(timeout));
        try
        {
            await BackgroundWork.Track(socket.ConnectAsync(AddressOf(appearOnline, language), limit.Token));
            // Whoever has given up meanwhile would never close it.
            canceller.ThrowIfCancellationRequested();
        }
        catch (Exception failure)
        {
            socket.Dispose();
            // With a timeout of 10 and a caller who hasn't cancelled, a cancellation can only come
            // from the limit and becomes a TimeoutException. When the caller has cancelled, the
            // failure goes on unchanged.
            if (failure is OperationCanceledException && !canceller.IsCancellationRequested)
                throw new TimeoutException($"The game server's socket did not open within {timeout} s");
            throw;
        }
        _socket = socket;
        Listen(socket).Forget();
        // Posted, so that handlers don't run inside ConnectAsync.
        MainThread.Post(() => OnConnected.TryInvoke());
    }

    /// <summary>
    /// Only says goodbye. Listen goes on reading until the server's own close arrives, and then End
    /// raises OnClosed, so the line may still be ending when this returns.
    /// </summary>
    public async Task CloseAsync()
    {
        var socket = _socket;
        if (socket?.State is not WebSocketState.Open) return;
        try
        {
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
        catch (Exception lost) when (lost is WebSocketException or IOException)
        {
            // The server has hung up first.
        }
    }

    /// <summary>Returns the reply's JSON text.</summary>
    public async Task<string> CallAsync(string procedure, string body)
    {
        var socket = _socket;
        if (socket?.State is not WebSocketState.Open) throw new InvalidOperationException("The socket is not connected");
        var sequence = ++_sequence;
        // Stored before sending, because the answer could otherwise arrive before there is an
        // entry for it. Continuations run asynchronously, or the caller's code would run inside
        // Take and hold up the next frame.
        var answer = _calls[sequence] = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        // RootElement reads from this document, which must therefore live until the frame is
        // serialized.
        using var content = JsonDocument.Parse(body);
        var frame = new SocketCall { Sequence = sequence, Procedure = procedure, Body = content.RootElement };
        var bytes = JsonSerializer.SerializeToUtf8Bytes(frame, WireJson.Options);
        // Outside the try, so that the semaphore is released only by those who have entered it.
        await _sending.WaitAsync();
        try
        {
            await socket.SendAsync(bytes, WebSocketMessageType.Text, true, default);
        }
        catch
        {
            _calls.Remove(sequence);
            throw;
        }
        finally
        {
            _sending.Release();
        }
        // Ends with the reply, with an ApiResponseException when the server refuses, or with an
        // IOException from End when the line closes first.
        return await BackgroundWork.Track(answer.Task);
    }

    private Uri AddressOf(bool appearOnline, string language)
    {
        var address = new UriBuilder(new Uri(client.Address, Routes.Socket));
        // http becomes ws and https becomes wss; host and port stay those of the client.
        address.Scheme = address.Scheme == Uri.UriSchemeHttps ? Uri.UriSchemeWss : Uri.UriSchemeWs;
        address.Query = string.Create(CultureInfo.InvariantCulture, $"lang={language}&online={(appearOnline ? "true" : "false")}");
        return address.Uri;
    }

    private async Task Listen(ClientWebSocket socket)
    {
        try
        {
            while (await Receive(socket) is { } frame) Take(frame);
            // The server has closed first and waits for the reply to its close. If this side
            // began, the state is already Closed and nothing is left to send.
            if (socket.State is WebSocketState.CloseReceived) await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
        catch (Exception lost) when (lost is WebSocketException or IOException)
        {
            // OnClosed reports it.
        }
        finally
        {
            // Runs however the loop ended, even on a frame that is no valid JSON, so waiting calls
            // are told in that case too.
            socket.Dispose();
            End(socket);
        }
    }

    private void End(ClientWebSocket socket)
    {
        // A newer socket may have taken the place by now, and it must stay.
        if (_socket == socket) _socket = null;
        var calls = new List<TaskCompletionSource<string>>(_calls.Values);
        _calls.Clear();
        foreach (var call in calls) call.TrySetException(new IOException("The socket closed before the answer came"));
        OnClosed.TryInvoke();
    }

    /// <summary>
    /// One frame may hold a notification, a reply number and an answer, and each is looked at by
    /// itself. A frame without a sequence, or with one that nobody waits for, ends at the third
    /// test. An answer without a reply gives an empty text.
    /// </summary>
    private void Take(SocketFrame frame)
    {
        if (frame.Notification is { } notification) OnReceivedNotification.TryInvoke(notification);
        if (frame.Number is { } number) client.NoteReply(number);
        if (frame.Sequence is not { } sequence || !_calls.Remove(sequence, out var call)) return;
        if (frame.Error is { } error)
        {
            var refusal = new ApiResponseException(0, error.Code, error.Message);
            // Told to the client first, so that a refusal over the socket is handled there like
            // one over HTTP.
            client.Tell(refusal);
            call.SetException(refusal);
        }
        else call.SetResult(frame.Reply?.GetRawText() ?? "");
    }

    /// <summary>
    /// Gathers the parts of one message and parses them only when it is whole: parts of 4096 and
    /// 900 bytes become one text of 4996. A close message gives null, which ends the loop in
    /// Listen.
    /// </summary>
    private static async Task<SocketFrame?> Receive(ClientWebSocket socket)
    {
        var text = new ArrayBufferWriter<byte>();
        while (true)
        {
            var part = await socket.ReceiveAsync(text.GetMemory(4096), default);
            if (part.MessageType is WebSocketMessageType.Close) return null;
            text.Advance(part.Count);
            if (part.EndOfMessage) return JsonSerializer.Deserialize<SocketFrame>(text.WrittenSpan, WireJson.Options);
        }
    }
}
