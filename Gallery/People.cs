using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class People : Entry
{
    private const int Columns = 6;

    public override string About => "a person through all motions; one motion moment by moment: ./look people picture.png 0 Walk";

    public override (int Width, int Height) Size => (1600, 1000);

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        if (Arguments.Length > 0) ShowMoments(Content.Get<AnimationClip>($"Clips/People/{Arguments[0]}"));
        else Content.LoadAll<AnimationClip>(["People"]).Completed += handle => ShowAll(handle.Result ?? []);
    }

    private static void ShowAll(IReadOnlyList<AnimationClip> clips)
    {
        for (var i = 0; i < clips.Count; i++)
        {
            var (row, column) = (i / Columns, i % Columns);
            Add(clips[i], new Vector3((column - (Columns - 1) / 2f) * 1.7f, 0, -row * 2), 150).Play(clips[i].Name);
            Console.WriteLine($"row {row + 1}, {column + 1}: {clips[i].Name}");
        }
        var rows = (clips.Count - 1) / Columns;
        Watch(new Vector3(0, 0.8f, -rows), MathF.Max(rows * 0.75f + 1.4f, 3));
    }

    /// <summary>Even steps through one clip: seen from the side above, from the front below.</summary>
    private static void ShowMoments(AnimationClip clip)
    {
        const int moments = 8;
        for (var i = 0; i < moments * 2; i++)
        {
            var side = i < moments;
            var state = Add(clip, new Vector3((i % moments - (moments - 1) / 2f) * 1.3f, 0, side ? 0 : -2.6f), side ? 90 : 160);
            var pose = state.States[0];
            (pose.Enabled, pose.Weight, pose.NormalizedTime) = (true, 1, (i % moments) / (clip.Loop ? moments : moments - 1f));
            state.Sample();
        }
        Watch(new Vector3(0, 0.8f, -1.3f), 3.3f);
    }

    private static ClipPlayer Add(AnimationClip clip, Vector3 place, float heading)
    {
        var person = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Person"));
        person.Transform.SetPose(place, Rotations.FromEuler(0, heading, 0));
        var player = person.Add<ClipPlayer>();
        player.Add(clip);
        return player;
    }

    private static void Watch(Vector3 middle, float size)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = size;
        camera.Transform.Rotation = Rotations.FromEuler(24, 0, 0);
        camera.Transform.Position = middle - camera.Transform.Forward * 40;
    }
}
