namespace Corvane.Nimbrel.Storage;

/// <summary>A saved text. What is to be loaded again as an object must be JSON.</summary>
public record struct StorageEntry(string Key, string Data, string Collection);
