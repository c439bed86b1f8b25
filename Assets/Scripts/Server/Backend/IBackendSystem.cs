namespace Tarnwick.Server.Backend;

/// <summary>One server feature as the client sees it. All of a session are found in <see cref="BackendSystems"/>.</summary>
public interface IBackendSystem
{
    /// <summary>The class name; every failed call is logged under it.</summary>
    string Name { get; }
}
