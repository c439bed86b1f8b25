using System;
using System.Diagnostics.CodeAnalysis;

namespace Corvane.Nimbrel.Utility.Responses;

/// <summary>How a call ended. The default value is a success.</summary>
public readonly record struct Response(Exception? Exception) : IResponse
{
    [MemberNotNullWhen(true, nameof(Exception))]
    public bool Failed => Exception is not null;
}

/// <summary>What a call gave, or why it gave nothing.</summary>
public readonly record struct Response<T> : IResponse
{
    public Response(T payload) => Payload = payload;

    public Response(Exception exception) => Exception = exception;

    /// <summary>Only there when the call didn't fail.</summary>
    public T? Payload { get; }

    public Exception? Exception { get; }

    [MemberNotNullWhen(true, nameof(Exception))]
    [MemberNotNullWhen(false, nameof(Payload))]
    public bool Failed => Exception is not null;
}
