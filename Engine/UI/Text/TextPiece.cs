namespace Engine;

/// <summary>A character or sprite of a text, with the style that its tags give it. Lengths are fractions of the label's font size.</summary>
internal struct TextPiece
{
    public const int LineBreak = '\n';

    /// <summary>A Unicode character; 0 for a sprite or a gap.</summary>
    public int Character;

    /// <summary>The sprite to draw, or null if it is <see cref="Missing"/>.</summary>
    public Sprite? Sprite;

    /// <summary>True for an unknown sprite, which is drawn as an empty box.</summary>
    public bool Missing;

    /// <summary>Whether the sprite takes the color of the text.</summary>
    public bool Tinted;

    /// <summary>Replaces the label's colour.</summary>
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
