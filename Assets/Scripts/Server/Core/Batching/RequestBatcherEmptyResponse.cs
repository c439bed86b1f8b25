namespace Tarnwick.Server.Core.Batching;

/// <summary>For procedures whose reply says nothing.</summary>
public record struct RequestBatcherEmptyResponse;
