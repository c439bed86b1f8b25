using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Levels;

namespace Tarnwick.AssetManagement;

/// <summary>What the game loads by itself, and when: scenes first, the rest behind its keys.</summary>
public sealed class AssetContentRecord : Asset
{
    [Authored(Required = true)] public AssetReference SessionScene { get; private set; }

    [Authored(Required = true)] public AssetReference GameScene { get; private set; }

    [Authored] public AssetReference WorldScene { get; private set; }

    [Authored] public AssetReference GachaScene { get; private set; }

    [Authored] public IReadOnlyList<LevelRecord> MainLevels { get; private set; } = [];

    [Authored] public IReadOnlyList<LevelRecord> HeistLevels { get; private set; } = [];

    [Authored] public IReadOnlyList<LevelRecord> DebugLevels { get; private set; } = [];

    /// <summary>What developers reach with one key.</summary>
    [Authored] public LevelRecord? QuickAccessLevel { get; private set; }

    /// <inheritdoc cref="QuickAccessLevel"/>
    [Authored] public AssetKey? QuickAccessPopup { get; private set; }

    /// <summary>For a gang without a logo of its own.</summary>
    [Authored] public AssetReference DefaultGangLogoSprite { get; private set; }

    [Authored] public IReadOnlyList<ContentAsset> Screens { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> Popups { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> PawnSkins { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> VFX { get; private set; } = [];

    [Authored] public IReadOnlyList<ContentAsset> UIManagerComponents { get; private set; } = [];

    /// <summary>Popups that are there before anybody opens them.</summary>
    [Authored] public IReadOnlyList<AssetKey> PreloadedPopups { get; private set; } = [];

    protected override void Built()
    {
        foreach (var key in PreloadedPopups)
            if (!Popups.Any(popup => popup.Key == key)) Mistake($"the preloaded {key.Id} is none of the popups");
    }
}
