/*
 * One client's web socket is served by two loops that run side by side: one sends queued frames,
 * the other gathers incoming parts into whole messages and awaits the handler for each. Send may
 * be called from elsewhere, since it only puts frames in the queue. Completing the queue is what
 * starts an orderly end, and a shared cancellation source lets the sender stop the receiver.
 */
using System;
using System.IO;
using System.Net.WebSockets;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using GameServer.Accounts;

namespace GameServer.Http;

/// <summary>One client's web socket. Frames leave in the order of <see cref="Send"/>.</summary>
internal sealed class ClientSocket(Session session)
{
    private const int LargestMessage = 256 * 1024;
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(2);

    /// <summary>
    /// Holds 1024 waiting frames. When it is full, or already completed, TryWrite returns false;
    /// Send then drops that frame and closes.
    /// </summary>
    private readonly Channel<byte[]> _outgoing = Channel.CreateBounded<byte[]>(1024);

    public Session Session => session;

    public void Send(byte[] frame)
    {
        // A client that reads nothing for so long is gone.
        if (!_outgoing.Writer.TryWrite(frame)) Close();
    }

    /// <summary>Sends what is still queued, and then closes the connection.</summary>
    public void Close() => _outgoing.Writer.TryComplete();

    /// <summary>Serves the socket until either side closes it.</summary>
    public async Task RunAsync(WebSocket socket, Func<ReadOnlyMemory<byte>, Task> onMessage, CancellationToken stop)
    {
        using var ending = CancellationTokenSource.CreateLinkedTokenSource(stop);
        var sending = SendAllAsync(socket, ending);
        try
        {
            await ReceiveAllAsync(socket, onMessage, ending.Token);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // The line broke, or the client did not say goodbye in time.
        }
        // Without this the sender would wait for more frames for ever and the next line would
        // never return. The socket is disposed only after the sender has let go of it.
        Close();
        await sending;
        socket.Dispose();
    }

    private async Task SendAllAsync(WebSocket socket, CancellationTokenSource ending)
    {
        try
        {
            await foreach (var frame in _outgoing.Reader.ReadAllAsync(ending.Token))
                await socket.SendAsync(frame, WebSocketMessageType.Text, true, ending.Token);
            // This sends our close frame without waiting for the client's; the receiving loop goes
            // on reading until that arrives.
            if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, ending.Token);
            // Gives the client two seconds to answer the close before the receiving loop is
            // cancelled.
            ending.CancelAfter(Farewell);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // Sending has failed, so the receiver is cancelled at once rather than left waiting on
            // a dead line.
            ending.Cancel();
        }
    }

    private async Task ReceiveAllAsync(WebSocket socket, Func<ReadOnlyMemory<byte>, Task> onMessage, CancellationToken stop)
    {
        var buffer = new byte[16 * 1024];
        var message = new MemoryStream();
        while (true)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(), stop);
            // A message that would pass 262,144 bytes ends the loop just as a close frame does,
            // and its handler isn't called.
            if (part.MessageType == WebSocketMessageType.Close || message.Length + part.Count > LargestMessage) return;
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage) continue;
            // The handler gets a view of the buffer that the next message overwrites, so it must
            // not keep the memory after its task completes.
            await onMessage(message.GetBuffer().AsMemory(0, (int)message.Length));
            message.SetLength(0);
        }
    }
}
