using System;

namespace GameServer.Core;

/// <summary>Reads a body and gives what is left to do: run the call, give the reply's JSON text.</summary>
internal delegate Func<Call, byte[]> BodyReader(ReadOnlySpan<byte> body);

/// <param name="Remembered">A repeated request id gets the first reply instead of acting twice.</param>
internal sealed record Procedure(string Id, bool Remembered, BodyReader Read);
