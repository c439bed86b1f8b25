using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Engine;

namespace Gallery;

/// <summary>
/// A template of the interface on a canvas of its own. The pages in Assets/Content/UI/Gallery and the parts of the kit
/// are entries; any other template can be named by its id.
/// </summary>
public class Page(string template) : Entry
{
    private static readonly string[] Folders = ["UI/Gallery", "UI/Kit"];

    public override string About => $"interface: {template}";

    /// <summary>The entries by the names of their files.</summary>
    public static IEnumerable<(string Name, string Template)> Find()
    {
        foreach (var folder in Folders)
            foreach (var id in Content.List(folder)) yield return (Path.GetFileName(id).ToLowerInvariant(), id);
    }

    public override void Show()
    {
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var back = new SceneObject("Back", canvas, true).Add<Image>();
        back.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        back.Color = Color.Parse("#7FA08E");
        Fill(Copies.Instantiate(Content.Get<SceneObject>(template), canvas));
    }

    /// <summary>For what only code can show.</summary>
    protected virtual void Fill(SceneObject shown) { }
}
