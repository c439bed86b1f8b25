using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using static Workbench.Driver;

namespace Workbench;

/// <summary>In the street, time runs, the player walks, the camera follows him, and nothing unseen takes clicks.</summary>
internal static class StreetCheck
{
    private const float Step = 0.3f;
    private const float Slack = 1.5f;
    private const int Columns = 9;
    private const int Rows = 16;

    private static readonly Key[] Ways = [Key.W, Key.A, Key.S, Key.D];

    /// <summary>Returns what is wrong, or null.</summary>
    public static string? Run()
    {
        if (UnseenTaker() is { } unseen) return $"{unseen} takes clicks, and nobody can see it.";
        var time = Time.Now;
        Frames(1);
        if (Time.Now == time) return "Time stands still in the street.";

        // A look at a far place ends by itself.
        var camera = Vector3.Zero;
        RunUntil(() => Get<CameraManager>() is { FreeLookCamera: var own, VirtualCamera: var shown } && shown == own, "the player's own camera");
        RunUntil(() => Vector3.Distance(camera, camera = Get<CameraManager>().Position) < 0.01f, "the camera to come to rest", seconds: 0.1f);
        var (start, distance) = (PlayerPosition, CameraDistance());
        foreach (var way in Ways)
        {
            HoldKey(way, 0.7f);
            if (Vector3.Distance(start, PlayerPosition) > Step) break;
        }
        if (Vector3.Distance(start, PlayerPosition) <= Step) return $"The player can't walk. He stands at {start}.";
        Seconds(1);
        return Math.Abs(CameraDistance() - distance) > Slack ? $"The camera doesn't follow: it was {distance} away, and is {CameraDistance()}." : null;
    }

    /// <summary>In some alleys the camera turns, but it comes no nearer.</summary>
    private static float CameraDistance() => Vector3.Distance(Get<CameraManager>().Position, PlayerPosition);

    private static string? UnseenTaker() => (
        from row in Enumerable.Range(0, Rows)
        from column in Enumerable.Range(0, Columns)
        select UnseenTakerAt(new Vector2((column + 0.5f) / Columns, (row + 0.5f) / Rows) * Window.Size)).FirstOrDefault(found => found is not null);
}
