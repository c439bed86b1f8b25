/*
 * Makes a button for each sound of a folder. All buttons share one source, so a new sound replaces
 * the one before. If the command line names a picture, the same loop also writes each clip beside
 * it.
 */
using System;
using System.IO;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Sounds : Entry
{
    private const int Columns = 6;

    private static readonly Vector2 Step = new(200, 76);

    public override string About => "buttons that play the sounds of a folder; with a picture, sound files beside it: ./look sounds folder/picture.png 0 Music";

    public override void Show()
    {
        // The program itself comes first here, so the picture is the third item; Arguments starts
        // only after it.
        var folder = Environment.GetCommandLineArgs() is [_, _, var picture, ..] ? Path.GetDirectoryName(Path.GetFullPath(picture)) : null;
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var source = new SceneObject("Source").Add<AudioSource>();
        var clips = LoadAll<AudioClip>(Arguments.Length > 0 ? Arguments[0] : "Sounds");
        for (var i = 0; i < clips.Count; i++)
        {
            // A local inside the loop gives each handler its own clip; clips[i] would be read
            // after i has run on.
            var clip = clips[i];
            AddButton(canvas, clip.Name, i).OnClick.Add(() =>
            {
                (source.Clip, source.Loop) = (clip, clip is MusicRecipe);
                source.Play();
            });
            if (folder is not null) Recording.Write(Path.Combine(folder, $"{clip.AssetId}.wav"), clip.Samples, clip.Channels);
        }
    }

    private static PushButton AddButton(Transform canvas, string text, int number)
    {
        var button = Copies.Instantiate(Content.Get<SceneObject>("Templates/Gallery/SoundButton"), canvas);
        var place = (RectTransform)button.Transform;
        // Number 7 is column 1 of row 1: (-1.5, 12.5) * Step = (-300, 950).
        place.AnchoredPosition = new Vector2(number % Columns - (Columns - 1) / 2f, 13.5f - number / Columns) * Step;
        place.SizeDelta = Step - new Vector2(14, 10);
        button.GetInChildren<Label>()!.Text = text;
        return button.Get<PushButton>()!;
    }
}
