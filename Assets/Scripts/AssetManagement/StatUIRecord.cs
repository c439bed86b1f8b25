using Corvane.Traits.Stats;
using Engine;

namespace Tarnwick.AssetManagement;

/// <summary>How screens show a stat.</summary>
public sealed class StatUIRecord : Asset
{
    [Authored(Required = true)] public string title = "";
    [Authored] public string description = "";

    /// <summary>A number format: "0.#", or "0%" for a share.</summary>
    [Authored] public string format = "0";

    [Authored] public AssetReference sprite;
    [Authored] public bool applyPercentageFormatting;

    /// <summary>Shows only what comes on top of the stat's base.</summary>
    [Authored] public bool subtractBaseValue;
}

[Authored]
public struct StatRecordUIData
{
    public StatRecord statRecord;
    public StatUIRecord statUIRecord;
}
