using System;

namespace Utility.Exceptions;

/// <summary>A call to the game server failed. The message names the system and the procedure; the reason stands in the log.</summary>
public sealed class RpcException : Exception
{
    public RpcException() { }

    public RpcException(string message) : base(message) { }

    public RpcException(string message, Exception inner) : base(message, inner) { }
}
