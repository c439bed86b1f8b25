using System.Globalization;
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

    public string Format(float value) => value.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>Formats a bonus, which the server gives in hundredths of a percent when the stat is a percentage.</summary>
    public string FormatBonus(float value) => Format(applyPercentageFormatting ? value / 100 : value);
}

[Authored]
public struct StatRecordUIData
{
    public StatRecord statRecord;
    public StatUIRecord statUIRecord;
}
