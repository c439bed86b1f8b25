namespace Tarnwick.Core;

/// <summary>
/// Names something that the server knows: the id of its record and, where a record exists more than once, that of the
/// instance. Ids of different kinds are never equal. An id turns into its text, "record#instance", by itself.
/// </summary>
public abstract record EntityId
{
    public const char SEPARATOR = '#';

    protected EntityId(string id)
    {
        var parts = id.Split(SEPARATOR);
        RecordId = parts[0];
        InstanceId = parts.Length > 1 ? parts[1] : "";
        Value = Join();
    }

    protected EntityId(string recordId, string? instanceId)
    {
        RecordId = recordId;
        InstanceId = instanceId;
        Value = Join();
    }

    public string Value { get; }

    public string RecordId { get; }

    public string? InstanceId { get; }

    public static implicit operator string(EntityId id) => id.Value;

    private string Join() => string.IsNullOrEmpty(InstanceId) ? RecordId : $"{RecordId}{SEPARATOR}{InstanceId}";
}
