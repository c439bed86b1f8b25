/*
 * Shows a person and a car as previews inside a canvas, one above the other. Show builds the
 * canvas and its background, and Add makes a preview for each, with an eye position to suit its
 * size.
 */
using System.Numerics;
using Corvane.UI3DPreview;
using Engine;

namespace Gallery;

public sealed class Previews : Entry
{
    public override string About => "a person and a car, alive in images of the interface";

    public override void Show()
    {
        var canvas = new SceneObject("Canvas", rect: true);
        canvas.Add<Canvas>();
        canvas.Add<CanvasScaler>();
        var back = new SceneObject("Back", canvas.Transform, true).Add<Image>();
        back.Color = Color.Parse("#3B4A6B");
        back.RectTransform.Stretch(Vector2.Zero, Vector2.One);
        Add(canvas, 500, "Templates/People/Person", new Vector3(0, 0.85f, -3.5f));
        Add(canvas, -500, "Models/Cars/SedanRed", new Vector3(0, 0.7f, -8));
    }

    private static void Add(SceneObject canvas, float height, string shown, Vector3 eye)
    {
        var source = Content.Get<EngineObject>(shown);
        // A template can be the source as it is, but a model is wrapped in an object that renders
        // it. Anything else fails at the cast.
        if (source is not SceneObject item)
        {
            item = new SceneObject(source.Name);
            item.Add<MeshRenderer>().Mesh = (Model)source;
            item.SetActive(false);
        }
        var preview = Copies.Instantiate(Content.Get<Preview>("UI/Kit/Preview"), canvas.Transform);
        preview.RectTransform.AnchoredPosition = new Vector2(0, height);
        preview.Settings.Camera.Position = eye;
        preview.SetSource(item);
        preview.Show();
        // A wrapper made above is inactive, so the target is switched on explicitly.
        preview.Environment!.Target!.SetActive(true);
        preview.Environment.Target.Transform.Rotation = Rotations.FromEuler(0, 160, 0);
    }
}
