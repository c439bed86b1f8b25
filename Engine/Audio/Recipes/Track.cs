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

    [Authored]
    public float Level { get; set; } = 1;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    [Authored]
    public float Pan { get; set; }

    /// <summary>How much of it the room hears.</summary>
    [Authored]
    public float Room { get; set; } = 0.15f;
}
