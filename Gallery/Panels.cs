/*
 * Stands interface templates in a world beside a tree and a taxi. Show makes the camera first,
 * because AddPanel hands it to the canvas of each panel and copies its rotation. AddPanel returns
 * the copy of the template, so that Show can still set a fill or a scale on it.
 */
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Panels : Entry
{
    public override string About => "interface that stands in the world, to be looked at and to be pressed";

    public override void Show()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.SetPose(new Vector3(0, 20, -24.5f), Rotations.FromEuler(38, 0, 0));
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#9BE07F"));
        Put("Models/Resources/Tree", -2.2f, 1);
        Put("Models/Cars/Taxi", 2, 1.5f);
        AddPanel(camera, new Vector3(-1.8f, 4.6f, 1), "UI/Kit/ProgressBar").GetInChildren<SlicedFilledImage>()!.FillAmount = 0.6f;
        AddPanel(camera, new Vector3(2, 2.2f, 1.5f), "UI/Kit/SpeechBubble");
        AddPanel(camera, new Vector3(-1.6f, 0.8f, -3), "UI/Kit/Toggle");
        // Scales the slider alone; its canvas keeps its own size.
        AddPanel(camera, new Vector3(1.4f, 0.8f, -3), "UI/Kit/Slider").Transform.LocalScale = new Vector3(0.6f);
    }

    private static SceneObject AddPanel(Camera camera, Vector3 place, string template)
    {
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/WorldCanvas")).Get<Canvas>()!;
        canvas.WorldCamera = camera;
        // With the camera's own rotation a panel lies parallel to the picture, so the tilt of 38
        // degrees does not foreshorten it.
        canvas.Transform.SetPose(place, camera.Transform.Rotation);
        return Copies.Instantiate(Content.Get<SceneObject>(template), canvas.Transform);
    }

    private static void Put(string model, float x, float z)
    {
        var item = new SceneObject(model);
        item.Transform.Position = new Vector3(x, 0, z);
        item.Add<MeshRenderer>().Mesh = Content.Get<Model>(model);
    }
}
