using Engine;
using Tarnwick.Core.Server;

namespace Tarnwick.AssetManagement;

/// <summary>Records and templates that code asks for by name rather than by key.</summary>
public sealed class AssetReferenceRecord : Asset
{
    [Authored(Required = true)] public ServerRecord ServerRecord { get; private set; } = null!;
}
