namespace Engine;

/// <summary>A character or a sprite of a text, with the look that the tags before it gave it. Lengths are parts of the label's font size.</summary>
internal struct TextPiece
{
    public const int LineBreak = '\n';

    /// <summary>A Unicode character; 0 for a sprite or a gap.</summary>
    public int Character;

    /// <summary>A picture in the text. None where <see cref="Missing"/> is set.</summary>
    public Sprite? Sprite;

    /// <summary>A sprite that nobody knows: it shows as an empty box.</summary>
    public bool Missing;

    /// <summary>Whether the sprite takes the color of the text.</summary>
    public bool Tinted;

    /// <summary>Takes the place of the label's colour.</summary>
    public Color? Color;

    public float Alpha;
    public float Size;
    public float Rise;
    public float Gap;
    public float Turn;
    public bool Heavy;
    public bool Slanted;

    public readonly bool IsPicture => Sprite is not null || Missing;

    public readonly bool IsSpace => Character is ' ' or '\t' or 0x3000;
}
