/*
 * Shows a person in motions, in one of two layouts. Without arguments, each clip gets a person who
 * plays it; with arguments, each one names a clip, and eight people are frozen at even steps
 * through it. Both layouts use Add, which stands a person with the fitting tool and a player for
 * that single clip, and both end in Watch, which frames the rows once their number is known.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class People : Entry
{
    private const int Columns = 9;
    private const int Moments = 8;

    /// <summary>What is in the hand where a motion makes no sense without it.</summary>
    private static readonly Dictionary<string, string> Tools = new()
    {
        ["Chop"] = "Axe", ["Mine"] = "Pickaxe", ["PawnAttack"] = "Bat", ["StrikeHammer"] = "Bat", ["PawnRun"] = "Bat",
        ["Declined"] = "Axe", ["Build"] = "Axe",
    };

    public override string About => "a person in all motions; some of them moment by moment: ./look people picture.png 0 Walk Run";

    public override (int Width, int Height) Size => (1600, 1000);

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        if (Arguments.Length > 0) ShowMoments(Arguments);
        else ShowAll(LoadAll<AnimationClip>("People"));
    }

    /// <summary>Stands a person there, with a tool in the right hand if the motion needs one.</summary>
    public static SceneObject Stand(Vector3 place, float heading, string motion = "")
    {
        var person = Copies.Instantiate(Content.Get<SceneObject>("Templates/People/Person"));
        person.Transform.SetPose(place, Rotations.FromEuler(0, heading, 0));
        // The default motion is no key of Tools, so the hands stay empty.
        if (Tools.TryGetValue(motion, out var tool)) Hold(person, tool);
        return person;
    }

    /// <summary>
    /// The tool becomes a child of the hand and so follows it through the motion; the person needs
    /// a "MainHand" somewhere below it.
    /// </summary>
    public static void Hold(SceneObject person, string tool) =>
        new SceneObject(tool, person.Transform.FindBelow("MainHand")).Add<MeshRenderer>().Mesh = Content.Get<Model>($"Models/Tools/{tool}");

    private static void ShowAll(IReadOnlyList<AnimationClip> clips)
    {
        for (var i = 0; i < clips.Count; i++)
        {
            var (row, column) = (i / Columns, i % Columns);
            // Centres the nine columns on x = 0: column 0 stands at -4 * 1.6 = -6.4 and column 8
            // at 6.4. Later rows stand nearer to the camera.
            Add(clips[i], new Vector3((column - (Columns - 1) / 2f) * 1.6f, 0, -row * 3.6f), 150).Play(clips[i].Name);
            Console.WriteLine($"row {row + 1}, {column + 1}: {clips[i].Name}");
        }
        // This is the index of the last row, not a count: 9 clips give 0, 10 give 1. Half its
        // distance is the middle of the block.
        var rows = (clips.Count - 1) / Columns;
        Watch(new Vector3(0, 0.8f, -rows * 1.8f), MathF.Max(rows * 0.9f + 1.4f, 4.6f));
    }

    /// <summary>Even steps through each clip in a row of its own; one alone is also seen from the front and behind.</summary>
    private static void ShowMoments(string[] names)
    {
        float[] headings = names.Length == 1 ? [90, 170, 35] : [115];
        var rows = 0;
        foreach (var name in names)
        {
            var clip = Content.Get<AnimationClip>($"Clips/People/{name}");
            foreach (var heading in headings)
            {
                for (var i = 0; i < Moments; i++)
                {
                    var player = Add(clip, new Vector3((i - (Moments - 1) / 2f) * 1.35f, 0, -rows * 5), heading);
                    // A looping clip ends where it starts, so its eight steps stop at 7/8. Any
                    // other is divided by 7, so that the last person shows its final moment.
                    var pose = player.States[0];
                    (pose.Enabled, pose.Weight, pose.NormalizedTime) = (true, 1, i / (clip.Loop ? Moments : Moments - 1f));
                    player.Sample();
                }
                rows++;
            }
        }
        Watch(new Vector3(0, 0.95f, -(rows - 1) * 2.5f), MathF.Max(rows * 1.05f, 3.45f));
    }

    private static ClipPlayer Add(AnimationClip clip, Vector3 place, float heading)
    {
        var player = Stand(place, heading, clip.Name).Add<ClipPlayer>();
        player.Add(clip);
        return player;
    }

    private static void Watch(Vector3 middle, float size)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = size;
        camera.Transform.Rotation = Rotations.FromEuler(24, 0, 0);
        // Backs away along the line of sight, which keeps the middle centred. The view is
        // orthographic, so the distance does not change the scale.
        camera.Transform.Position = middle - camera.Transform.Forward * 40;
    }
}
