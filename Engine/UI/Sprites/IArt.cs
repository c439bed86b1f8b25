namespace Engine;

/// <summary>What a sprite's pictures are made from.</summary>
internal interface IArt
{
    /// <summary>Red, green, blue and alpha bytes, multiplied by alpha, the top row first.</summary>
    byte[] Draw(int width, int height);
}
