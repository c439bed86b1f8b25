// Draws the program's icons for Windows and macOS from the one in the game's window. Run it after a change of that picture:
//   dotnet run tools/make-icons.cs
#:package Svg.Skia
#:package SkiaSharp.NativeAssets.Linux.NoDependencies

using System.Buffers.Binary;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text;
using SkiaSharp;
using Svg.Skia;

var root = Path.GetFullPath("..", Path.GetDirectoryName(ThisFile())!);
using var drawing = new SKSvg();
drawing.Load(Path.Combine(root, "Assets/Content/Sprites/Loading/AppIcon.svg"));
var icons = Directory.CreateDirectory(Path.Combine(root, "Desktop/Icons")).FullName;
WriteForWindows(Path.Combine(icons, "Tarnwick.ico"), [16, 24, 32, 48, 64, 256]);
WriteForMac(Path.Combine(icons, "Tarnwick.icns"), [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)]);

// A table of the pictures, and then the pictures.
void WriteForWindows(string file, int[] sides)
{
    using var writer = new BinaryWriter(File.Create(file));
    var pictures = sides.Select(Draw).ToArray();
    writer.Write([0, 0, 1, 0, (byte)sides.Length, 0]);
    var start = 6 + 16 * sides.Length;
    foreach (var (side, picture) in sides.Zip(pictures))
    {
        // A side of 256 is written as 0. Then follow one colour plane and 32 bits for each pixel.
        writer.Write([(byte)side, (byte)side, 0, 0, 1, 0, 32, 0]);
        writer.Write(picture.Length);
        writer.Write(start);
        start += picture.Length;
    }
    foreach (var picture in pictures) writer.Write(picture);
}

// Blocks with a name of four letters and their length, inside one such block.
void WriteForMac(string file, (string Name, int Side)[] sizes) =>
    File.WriteAllBytes(file, Block("icns", [.. sizes.SelectMany(size => Block(size.Name, Draw(size.Side)))]));

byte[] Block(string name, byte[] content)
{
    var length = new byte[4];
    BinaryPrimitives.WriteInt32BigEndian(length, content.Length + 8);
    return [.. Encoding.ASCII.GetBytes(name), .. length, .. content];
}

byte[] Draw(int side)
{
    using var picture = new SKBitmap(side, side);
    using var canvas = new SKCanvas(picture);
    canvas.Scale(side / drawing.Picture!.CullRect.Width);
    canvas.DrawPicture(drawing.Picture);
    return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
}

static string ThisFile([CallerFilePath] string file = "") => file;
