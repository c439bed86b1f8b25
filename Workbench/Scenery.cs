using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Tarnwick.Pawns.Expressions;

namespace Workbench;

/// <summary>
/// What the player sees and hears of the world within some seconds, by the path of each object: whether it is there, where it stands, what
/// a figure plays, effects, sounds that loop, and signs. What comes and goes by itself has several looks. Two of these tell what has
/// changed for good: a path counts as changed if it has no look in common.
/// </summary>
public sealed partial class Scenery
{
    private const int Looks = 10;
    private const float SecondsBetween = 1.1f;
    private const string Gone = "gone";
    private const string Place = " at";

    // The player, the enemies and the cameras move, a puff of dust stays where it was, and the cinema shows another film at each start.
    private static readonly string[] Ignored = ["Joints", "Cameras", "Input", "Enemies", "Poof", "Tonight"];

    private readonly List<Dictionary<string, string>> _looks = [];

    public static Scenery Watch()
    {
        var scenery = new Scenery();
        for (var i = 0; i < Looks; i++)
        {
            var look = new Dictionary<string, List<string>>();
            foreach (var scene in Scenes.All)
                foreach (var root in scene.Roots) Visit(look, root.Transform, scene.Name);
            // Several objects may have the same path, and come back in another order.
            scenery._looks.Add(look.ToDictionary(part => part.Key, part => string.Join(" & ", part.Value.Order(StringComparer.Ordinal))));
            Driver.Seconds(SecondsBetween);
        }
        return scenery;
    }

    /// <summary>One line for each change. What stands in something that has come or gone isn't named too.</summary>
    public IEnumerable<string> ChangesSince(Scenery before)
    {
        string? whole = null;
        foreach (var path in _looks.Concat(before._looks).SelectMany(look => look.Keys).Distinct().Order(StringComparer.Ordinal))
        {
            var (was, now) = (before.LooksOf(path), LooksOf(path));
            if (was.Overlaps(now) || (whole is not null && path.StartsWith(whole, StringComparison.Ordinal))) continue;
            var comesOrGoes = was.Contains(Gone) || now.Contains(Gone);
            // Whoever walks about is never twice at the same place.
            if (path.EndsWith(Place, StringComparison.Ordinal) && (comesOrGoes || was.Count + now.Count > 2)) continue;
            if (comesOrGoes) whole = path + "/";
            yield return $"{path}: {string.Join(" or ", was)} => {string.Join(" or ", now)}";
        }
    }

    private HashSet<string> LooksOf(string path) => [.. _looks.Select(look => look.GetValueOrDefault(path, Gone))];

    private static void Visit(Dictionary<string, List<string>> look, Transform at, string above)
    {
        if (!at.Object.ActiveSelf || Ignored.Contains(at.Name) || at.Get<CanvasGroup>() is { Alpha: 0 } || at.Get<Canvas>() is { Enabled: false }) return;
        if (at.Get<AudioSource>() is { } sound)
        {
            if (sound is { Playing: true, Loop: true }) look[$"{above} {sound.Clip?.Name}"] = ["sounds"];
            return;
        }
        var path = $"{above}/{Copied().Replace(at.Name, "")}";
        Add(path, string.Join(' ', at.Object.Components.Select(LookOf).Where(part => part != "")));
        if (at is not RectTransform) Add(path + Place, $"{Round(at.LocalPosition)} {Round(at.LocalScale)}");
        for (var i = 0; i < at.Children.Count; i++) Visit(look, at.Children[i], path);

        void Add(string name, string value)
        {
            if (!look.TryGetValue(name, out var parts)) look[name] = parts = [];
            parts.Add(value);
        }
    }

    /// <summary>To 20 cm. Adding zero turns -0 into 0.</summary>
    private static Vector3 Round(Vector3 value) => Vector3.Round(value * 5) + Vector3.Zero;

    private static string LookOf(Component part) => (part.Enabled ? "" : "off") + part switch
    {
        PawnExpression { CurrentExpression: { Loop: true } expression } => expression.Clip.Name,
        ParticleSystem { Loop: true } effect when effect.IsShowing(false) => "plays",
        ClipPlayer player => player.IsPlaying ? "moves" : "rests",
        Collider collider => collider.IsTrigger ? "zone" : "solid",
        Label label => Number().Replace(label.Text, "#"),
        Image image => $"{image.Sprite?.Name}",
        Renderer renderer => $"{renderer.Material?.Name}",
        _ => "",
    };

    [GeneratedRegex("_[0-9a-f]{6}$")]
    private static partial Regex Copied();

    [GeneratedRegex(@"\d[\d:,.dhms ]*")]
    private static partial Regex Number();
}
