using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools.Skins;

namespace Tarnwick.Economy.Items.Tools;

public sealed class ToolItemRecord : ItemRecord
{
    [Authored] public AssetReference Template { get; private set; } = "Templates/Items/Tool";

    /// <summary>One skin for each level, starting with level 1.</summary>
    [Authored(Required = true)] public ToolSkinRecord[] Skins { get; private set; } = [];
}
