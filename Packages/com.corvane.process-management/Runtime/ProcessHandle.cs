namespace Corvane.ProcessManagement;

/// <summary>
/// The key of a process. An owner makes one and keeps it for all runs; two handles of one name are two processes.
/// </summary>
public sealed class ProcessHandle(string name)
{
    public string Name { get; } = name;

    public override string ToString() => Name;
}
