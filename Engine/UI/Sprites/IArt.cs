namespace Engine;

/// <summary>The source of a sprite's pictures: an SVG drawing or a model.</summary>
internal interface IArt
{
    /// <summary>Returns premultiplied RGBA bytes with the top row first.</summary>
    byte[] Draw(int width, int height);
}
