/*
 * Shows the sprites of a folder or sheet in a grid, each with its name below. Show gathers the
 * matching ids first and then places an image and a label for each. The background comes from
 * AddImage too, without a sprite, and is then stretched over the canvas.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Sprites : Entry
{
    private const int Columns = 9;

    public override string About => "all pictures of a folder or a sheet: ./look sprites picture.png 0.5 Sprites/Item";

    public override void Show()
    {
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var back = AddImage(canvas, null, Vector2.Zero, Vector2.Zero);
        back.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        back.Color = Color.Parse("#3B4A6B");
        var folder = Arguments.Length > 0 ? Arguments[0] : "Sprites/Icons";
        var ids = new List<string>();
        // Ids are matched from "Sprites" on. The added slash keeps "Sprites/Item" from also taking
        // "Sprites/ItemFrames/...".
        foreach (var sprite in LoadAll<Sprite>("Sprites"))
            if (sprite.AssetId.StartsWith(folder + "/", StringComparison.Ordinal)) ids.Add(sprite.AssetId);
        var step = 1200f / Columns;
        for (var i = 0; i < ids.Count; i++)
        {
            // Whole division gives the row: index 10 is column 1 of row 1, at x = -3 * 133.3 =
            // -400 and y = 1000 - 169.3 = 830.7.
            var place = new Vector2((i % Columns - (Columns - 1) / 2f) * step, 1000 - i / Columns * (step + 36));
            AddImage(canvas, Content.Get<Sprite>(ids[i]), place, new Vector2(108));
            var name = new SceneObject("Name", canvas, true).Add<Label>();
            (name.RectTransform.AnchoredPosition, name.RectTransform.SizeDelta) = (place - new Vector2(0, 74), new Vector2(step - 6, 34));
            (name.Text, name.FontSize) = (Path.GetFileName(ids[i]), 26);
        }
    }

    private static Image AddImage(Transform parent, Sprite? sprite, Vector2 place, Vector2 size)
    {
        var image = new SceneObject("Image", parent, true).Add<Image>();
        (image.RectTransform.AnchoredPosition, image.RectTransform.SizeDelta) = (place, size);
        (image.Sprite, image.PreserveAspect) = (sprite, true);
        return image;
    }
}
