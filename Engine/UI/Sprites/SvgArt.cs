/*
 * Reads an SVG's size and edges from its root element, and rasterises it on demand with Skia. The
 * constructor checks only that element, and reports bad input as a FormatException or
 * XmlException, which Sprite.Built turns into a mistake. Draw goes through BuildCache, keyed by
 * text and size, and DrawNow parses the whole text on its first run and keeps the result for other
 * sizes.
 */
using System;
using System.Globalization;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>An SVG drawing. At first only its size is read; it is parsed fully when it has to be rasterised.</summary>
internal sealed class SvgArt : IArt
{
    /// <summary>Shown in place of a broken drawing.</summary>
    public static readonly SvgArt Missing = new("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 64 64'>"
        + "<path d='M6 6h52v52H6zM6 6l52 52M58 6L6 58' fill='none' stroke='#f0f' stroke-width='6'/></svg>");

    private readonly bool _covers;
    private SKSvg? _drawing;

    public SvgArt(string text)
    {
        Text = text;
        // A DOCTYPE is skipped instead of raising an exception, and no external resource is
        // resolved.
        using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore, XmlResolver = null });
        reader.MoveToContent();
        if (reader.LocalName != "svg") throw new FormatException("is no SVG drawing");
        // The viewBox wins over width and height; only its last two numbers are used.
        var view = Numbers(reader.GetAttribute("viewBox"));
        Size = view.Length == 4
            ? new Vector2(view[2], view[3])
            : new Vector2(Number(reader.GetAttribute("width")), Number(reader.GetAttribute("height")));
        // A missing width or height arrives here as 0. The negated test rejects NaN as well.
        if (!(Size.X > 0 && Size.Y > 0)) throw new FormatException("needs a viewBox, or a width and a height");
        _covers = reader.GetAttribute("preserveAspectRatio") == "xMidYMid slice";
        Border = ReadEdges(reader, "data-slice");
        Bleed = ReadEdges(reader, "data-bleed");
    }

    public string Text { get; }

    /// <summary>
    /// Includes the bleed, which Sprite.Size subtracts.
    /// </summary>
    public Vector2 Size { get; }

    /// <summary>The nine-slice borders, measured from the edges of the drawing.</summary>
    public Edges Border { get; }

    /// <summary>What reaches outside the rectangle in which the drawing is shown, such as a shadow.</summary>
    public Edges Bleed { get; }

    /// <summary>Returns premultiplied RGBA bytes with the top row first.</summary>
    public byte[] Draw(int width, int height) =>
        BuildCache.Get("Art", BuildCache.Key("1", Text, $"{width}x{height}"), () => DrawNow(width, height), megabytes: 64);

    private byte[] DrawNow(int width, int height)
    {
        if (_drawing is null)
        {
            _drawing = new SKSvg();
            _drawing.FromSvg(Text);
        }
        var pixels = new byte[width * height * 4];
        var shape = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        // Skia writes straight into the array, which therefore mustn't move. The surface is
        // disposed at the end of the try block, before the pin is freed.
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            using var surface = SKSurface.Create(shape, pin.AddrOfPinnedObject(), width * 4);
            surface.Canvas.Clear(SKColors.Transparent);
            var scale = new Vector2(width, height) / Size;
            // A 64×64 drawing shown at 128×64 has scales of 2 and 1. Covering uses 2 for both, and
            // the offset of -32 crops top and bottom equally. Otherwise the drawing is stretched
            // and the offset is 0.
            if (_covers) scale = new Vector2(Math.Max(scale.X, scale.Y));
            surface.Canvas.Translate((width - Size.X * scale.X) / 2, (height - Size.Y * scale.Y) / 2);
            surface.Canvas.Scale(scale.X, scale.Y);
            surface.Canvas.DrawPicture(_drawing.Picture);
            surface.Canvas.Flush();
        }
        finally
        {
            pin.Free();
        }
        return pixels;
    }

    /// <summary>
    /// A missing attribute means no edges, but an unreadable one is an error.
    /// </summary>
    private static Edges ReadEdges(XmlReader reader, string name)
    {
        if (reader.GetAttribute(name) is not { } text) return default;
        return Edges.TryParse(text, out var edges)
            ? edges
            : throw new FormatException($"{name} takes one number, two for the sides and for top and bottom, or left, top, right and bottom");
    }

    /// <summary>
    /// Takes "64px" as 64, and gives 0 for missing or blank text.
    /// </summary>
    private static float Number(string? text) => Numbers(text?.Replace("px", "")) is [var number, ..] ? number : 0;

    private static float[] Numbers(string? text)
    {
        var parts = (text ?? "").Split([' ', ',', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries);
        // The invariant culture reads "0.5" alike on every machine. Other units, as in "100%",
        // raise a FormatException.
        return Array.ConvertAll(parts, part => float.Parse(part, NumberStyles.Float, CultureInfo.InvariantCulture));
    }
}
