using System.Collections.Generic;

namespace Engine.Recipes;

/// <summary>One instrument of a piece of music. A melody shorter than the piece starts again.</summary>
internal sealed class Track
{
    [Authored]
    public string Name { get; set; } = "";

    [Authored(Required = true)]
    public SoundRecipe? Instrument { get; set; }

    [Authored(Required = true)]
    public Melody Melody { get; set; } = Melody.None;

    /// <summary>Where the track plays, as in "5-12, 29-36". The melody starts anew in each range. Without any it plays throughout.</summary>
    [Authored]
    public List<BarRange> Bars { get; set; } = [];

    [Authored]
    public float Level { get; set; } = 1;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    [Authored]
    public float Pan { get; set; }

    /// <summary>How much of it the room hears.</summary>
    [Authored]
    public float Room { get; set; } = 0.15f;
}

/// <summary>The bars from one to another, both included and counted from 1.</summary>
internal readonly record struct BarRange(int First, int Last)
{
    public static bool TryParse(string text, out BarRange range)
    {
        range = text.Split('-') is [var from, var to] && int.TryParse(from, out var first) && int.TryParse(to, out var last) ? new(first, last) : default;
        return range.First >= 1 && range.Last >= range.First;
    }
}
