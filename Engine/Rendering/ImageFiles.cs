using SkiaSharp;

namespace Engine;

public static class ImageFiles
{
    /// <summary>Converts an image file of any common format. Returns null if the bytes aren't an image.</summary>
    public static byte[]? ToPng(byte[] file)
    {
        if (file.Length == 0) return null;
        using var image = SKImage.FromEncodedData(file);
        using var png = image?.Encode(SKEncodedImageFormat.Png, 100);
        return png?.ToArray();
    }
}
