using System.Collections.Generic;
using Corvane.Traits.Stats;
using Engine;
using Tarnwick.Core.Server;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.AssetManagement;

/// <summary>Records and templates that code asks for by name rather than by key.</summary>
public sealed class AssetReferenceRecord : Asset
{
    [Authored(Required = true)] public Player Player { get; private set; } = null!;

    /// <summary>All there are, for values that come by id.</summary>
    [Authored] public IReadOnlyList<StatRecord> Stats { get; private set; } = [];

    [Authored(Required = true)] public ServerRecord ServerRecord { get; private set; } = null!;

    [Authored(Required = true)] public InfoPopup UIInfoPopup { get; private set; } = null!;
    [Authored(Required = true)] public Loading LoadingIcon { get; private set; } = null!;
    [Authored(Required = true)] public ItemRarityConfigRecord ItemRarityConfigRecord { get; private set; } = null!;
}
