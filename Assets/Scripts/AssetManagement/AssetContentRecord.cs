using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement.Keys;

namespace Tarnwick.AssetManagement;

/// <summary>What the game loads by itself, and when: scenes first, the rest behind its keys.</summary>
public sealed class AssetContentRecord : Asset
{
    [Authored(Required = true)] public AssetReference SessionScene { get; private set; }

    [Authored(Required = true)] public AssetReference GameScene { get; private set; }

    [Authored] public AssetReference WorldScene { get; private set; }

    [Authored] public AssetReference GachaScene { get; private set; }

    [Authored] public IReadOnlyList<ContentAsset> Screens { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> Popups { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> PawnSkins { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> VFX { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> UIManagerComponents { get; private set; } = [];

    /// <summary>Popups that are there before anybody opens them.</summary>
    [Authored] public IReadOnlyList<AssetKey> PreloadedPopups { get; private set; } = [];
}
