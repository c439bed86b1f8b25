/*
 * Measures two ways of turning XML into objects. A generated template in a temporary folder is
 * loaded once and then copied and destroyed over and over; after that the game's own content is
 * opened and loaded as a whole, once. BenchPart gives the template authored fields of several
 * kinds to fill.
 */
using System.IO;
using System.Text;
using Bench;
using Engine;

/// <summary>How fast authored things become live ones.</summary>
internal static class ContentBench
{
    public static void Run()
    {
        App.Begin();
        var folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            File.WriteAllText(Path.Combine(folder, "Fifty.xml"), Template(50));
            Content.Open(folder);
            // Makes BenchPart known before the template that names it is loaded.
            ContentTypes.Add(typeof(ContentBench).Assembly);
            var template = Content.Get<SceneObject>("Fifty");
            Benches.Time("instantiate a template of 50 objects", 0.2, () => Copies.Instantiate(template).Destroy(), 1001);
            Benches.Bytes("its garbage", 40_000, () => Copies.Instantiate(template).Destroy());
        }
        finally
        {
            Directory.Delete(folder, true);
        }

        Content.Open();
        Tarnwick.Core.GameStart.Prepare();
        // Only a check loads everything; the game loads what it shows. A file may take a millisecond.
        var files = Directory.GetFiles(Content.Folder, "*.xml", SearchOption.AllDirectories).Length;
        Benches.TimeFirst($"load all content, which is {files} files", files, static () => Content.Check());
        App.End();
    }

    /// <summary>
    /// The root counts as one of the objects, so 50 gives the root and Part1 to Part49. The root
    /// points to Part1 and each part back to the root, so references run both ways.
    /// </summary>
    private static string Template(int objects)
    {
        var text = new StringBuilder("<Object name=\"Root\"><BenchPart size=\"2\" next=\"#Part1\" />");
        for (var i = 1; i < objects; i++)
            text.Append($"<Object name=\"Part{i}\" position=\"{i} 0 0\"><BenchPart size=\"{i}\" tint=\"#FF0000\" next=\"#Root\" /></Object>");
        return text.Append("</Object>").ToString();
    }
}

internal sealed class BenchPart : Component
{
    [Authored] private float size;
    [Authored] private Color tint;
    [Authored] private BenchPart? next;
    [Authored] private AuthoredEvent onHit = new();

    /// <summary>
    /// Without a next part, as when the component is added by code alone, that term is 0.
    /// </summary>
    public float Sum => size + tint.R + (next?.size ?? 0) + (onHit.HasAuthored ? 1 : 0);
}
