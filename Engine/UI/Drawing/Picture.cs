namespace Engine;

/// <summary>A finished picture as a canvas draws it: a part of the common texture, or a texture of its own.</summary>
/// <param name="Texture">None for a part of the common texture.</param>
/// <param name="Uv">Where in the texture it lies.</param>
/// <param name="Plain">Its colours are not multiplied by their alpha.</param>
public readonly record struct Picture(Texture? Texture, UvBox Uv, bool Plain = false);
