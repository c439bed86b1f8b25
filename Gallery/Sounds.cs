using System;
using System.IO;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Sounds : Entry
{
    private const int Columns = 4;

    private static readonly Vector2 Step = new(270, 120);

    public override string About => "buttons that play the sounds of a folder; with a picture, sound files beside it: ./look sounds folder/picture.png 0 Music";

    public override void Show()
    {
        var folder = Environment.GetCommandLineArgs() is [_, _, var picture, ..] ? Path.GetDirectoryName(Path.GetFullPath(picture)) : null;
        var canvas = Copies.Instantiate(Content.Get<SceneObject>("UI/Kit/Canvas")).Transform;
        var source = new SceneObject("Source").Add<AudioSource>();
        var clips = LoadAll<AudioClip>(Arguments.Length > 0 ? Arguments[0] : "Sounds");
        for (var i = 0; i < clips.Count; i++)
        {
            var clip = clips[i];
            AddButton(canvas, clip.Name, i).OnClick.Add(() =>
            {
                (source.Clip, source.Loop) = (clip, clip is MusicRecipe);
                source.Play();
            });
            if (folder is not null) Write(clip, Path.Combine(folder, $"{clip.Name}.wav"));
        }
    }

    private static PushButton AddButton(Transform canvas, string text, int number)
    {
        var button = Copies.Instantiate(Content.Get<SceneObject>("Templates/Gallery/SoundButton"), canvas);
        var place = (RectTransform)button.Transform;
        place.AnchoredPosition = new Vector2(number % Columns - (Columns - 1) / 2f, 8 - number / Columns) * Step;
        place.SizeDelta = Step - new Vector2(14, 10);
        button.GetInChildren<Label>()!.Text = text;
        return button.Get<PushButton>()!;
    }

    private static void Write(AudioClip clip, string file)
    {
        var samples = clip.Samples;
        var (frame, size) = (clip.Channels * sizeof(short), samples.Length * sizeof(short));
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.Channels);
        writer.Write(AudioOutput.SampleRate);
        writer.Write(AudioOutput.SampleRate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        foreach (var sample in samples) writer.Write(sample);
    }
}
