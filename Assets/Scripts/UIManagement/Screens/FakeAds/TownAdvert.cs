using System.Collections.Generic;
using System.Numerics;
using Corvane.UI3DPreview;
using Engine;

namespace Tarnwick.UIManagement.Screens;

/// <summary>One advert: the camera swings around a shop while its lines pop in one after the other.</summary>
public sealed class TownAdvert : CanvasComponent
{
    private const float PopSeconds = 0.35f;

    [Authored(Required = true)] private Preview preview = null!;

    /// <summary>The shop with its people, facing the camera.</summary>
    [Authored(Required = true)] private SceneObject stage = null!;

    /// <summary>The camera's pitch and heading at the end of its swing. It starts where the preview's settings put it.</summary>
    [Authored] private Vector3 finalRotation;

    [Authored] private IReadOnlyList<Transform> lines = [];

    public void Play(float seconds)
    {
        preview.SetSource(stage);
        preview.Show();
        var camera = preview.Settings.Camera;
        var film = new Sequence().Append(Tweens.To(camera, c => c.Rotation, (c, value) => c.Rotation = value, finalRotation, seconds).Ease(Ease.OutSine));
        // The last line stands for a while before the advert ends.
        var step = seconds * 0.8f / lines.Count;
        for (var i = 0; i < lines.Count; i++) film.Insert(i * step, lines[i].ScaleTo(1, PopSeconds).From(Vector3.Zero).Ease(Ease.OutBack));
        film.Unscaled().For(this);
    }
}
