using System;
using System.Net.Sockets;
using System.Text;
using System.Threading.Tasks;

namespace Bench;

/// <summary>One connection that sends the same call again and again. It costs next to nothing, so the server's own time shows.</summary>
internal sealed class PlainCaller : IDisposable
{
    private readonly Socket _socket = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly byte[] _request;
    private readonly int _id;
    private readonly byte[] _answer = new byte[64 * 1024];

    public PlainCaller(Uri address, string path, string token, string body)
    {
        _socket.Connect(address.Host, address.Port);
        var head = $"POST {path} HTTP/1.1\r\nHost: 127.0.0.1\r\nAuthorization: Bearer {token}\r\n"
            + $"Content-Type: application/json\r\nContent-Length: {body.Length}\r\nX-Request-Id: ";
        _id = head.Length;
        _request = Encoding.ASCII.GetBytes($"{head}{Guid.NewGuid():N}\r\n\r\n{body}");
    }

    /// <summary>Sends the call under a new request id and gives the reply's text.</summary>
    public async Task<ArraySegment<byte>> CallAsync()
    {
        Guid.NewGuid().TryFormat(_request.AsSpan(_id), out _, "N");
        await _socket.SendAsync(_request);
        for (int got = 0, start = 0, size = 0; ;)
        {
            var read = await _socket.ReceiveAsync(_answer.AsMemory(got));
            if (read == 0) throw new InvalidOperationException("The server hung up.");
            got += read;
            if (start == 0) (start, size) = Body(_answer.AsSpan(0, got));
            if (start > 0 && got >= start + size) return new ArraySegment<byte>(_answer, start, size);
        }
    }

    public void Dispose() => _socket.Dispose();

    /// <summary>Where the reply's body begins and how long it is; 0 until the head is complete.</summary>
    private static (int Start, int Size) Body(ReadOnlySpan<byte> answer)
    {
        var end = answer.IndexOf("\r\n\r\n"u8);
        if (end < 0) return default;
        if (!answer.StartsWith("HTTP/1.1 200"u8)) throw new InvalidOperationException(Encoding.UTF8.GetString(answer));
        var length = answer[(answer.IndexOf("Content-Length: "u8) + 16)..];
        System.Buffers.Text.Utf8Parser.TryParse(length, out int size, out _);
        return (end + 4, size);
    }
}
