using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;

namespace Workbench;

public static partial class Driver
{
    /// <summary>In metres. A goal inside an obstacle, such as a tree, counts as the nearest walkable place within this distance.</summary>
    private const float GoalReach = 4;

    /// <summary>Things beside a way, such as a wreck that blocks it, needn't be walked into.</summary>
    private const float ArmsLength = 3;

    private static readonly (Key Key, Vector2 Side)[] Arrows =
        [(Key.W, Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX)];

    private static (Scene Town, int Nodes)? _mapped;

    public static Pawn PlayerPawn => Get<PlayerSpawner>().Player?.Pawn ?? throw new DriverException("The player has not spawned.");

    public static Vector3 PlayerPosition => PlayerPawn.Transform.Position;

    /// <summary>The position of the one active object in the world that has this path, such as "Places/Market".</summary>
    public static Vector3 PositionOf(string path) =>
        AtMostOne(FindAll<Transform>().FindAll(at => at is not RectTransform && ObjectPath.Matches(at, path)), path)?.Position
        ?? throw new DriverException($"There is no {path} in the world.");

    /// <inheritdoc cref="WalkTo(Vector3, float, Func{bool})"/>
    public static void WalkTo(string path, float within = 0.5f, Func<bool>? until = null) => WalkTo(PositionOf(path), within, until);

    /// <summary>Steers the player with the mouse or the keyboard along a path of the navigation mesh, and lets go at the goal or as soon as "until" holds.</summary>
    public static void WalkTo(Vector3 goal, float within = 0.5f, Func<bool>? until = null)
    {
        if (!TryWalkTo(goal, within, until)) throw new DriverException($"The player is stuck at {PlayerPosition}, on the way to {goal}.");
    }

    /// <summary>Does the same, and returns false if something that moves, such as an enemy, bars the way.</summary>
    public static bool TryWalkTo(Vector3 goal, float within = 0.5f, Func<bool>? until = null)
    {
        if (FindPath(PlayerPosition, goal, within) is not { } path) throw new DriverException($"No path leads from {PlayerPosition} to {goal}.");

        var stick = UsesKeys ? new Stick(HoldArrows, Get<CameraManager>()) : TakeStick();
        var arrived = path.Corners.Skip(1).All(corner => stick.WalkTo(corner, IsDone));
        if (UsesKeys) LetGoOfArrows();
        else MouseUp();
        return arrived;

        bool IsDone() => until?.Invoke() == true || Vector3.Distance(PlayerPosition, goal) < within;
    }

    /// <summary>Whether somebody can walk from one place to another.</summary>
    public static bool PathLeads(Vector3 start, Vector3 goal) => FindPath(start, goal, within: 1) is not null;

    /// <inheritdoc cref="Teleport(Vector3)"/>
    public static void Teleport(string path) => Teleport(PositionOf(path));

    /// <summary>Puts the player and the camera there at once. A play-through walks instead.</summary>
    public static void Teleport(Vector3 position)
    {
        PlayerPawn.Teleport(position, Quaternion.Identity);
        Get<CameraManager>().FreeLookCamera.Cut();
        Seconds(0.2f);
    }

    private static NavigationPath? FindPath(Vector3 start, Vector3 goal, float within)
    {
        var reach = Math.Max(within, 1);
        return SearchPath(start, goal, reach) ?? (MapBrokenNodes() ? SearchPath(start, goal, reach) : null) ?? SearchPath(start, goal, ArmsLength);
    }

    /// <summary>The navigation mesh keeps a hole where a barrier or a boulder was broken, but a player sees that the way is free.</summary>
    private static bool MapBrokenNodes()
    {
        if (FindAll<ResourceNode>() is not [var node, ..] nodes || (node.Object.Scene!, nodes.Count) == _mapped) return false;
        _mapped = (node.Object.Scene!, nodes.Count);
        Navigation.Rebuild(node.Object.Scene!);
        Frames(1);
        return true;
    }

    private static NavigationPath? SearchPath(Vector3 start, Vector3 goal, float reach)
    {
        var path = new NavigationPath();
        return Navigation.Sample(start, GoalReach, out start) && Navigation.Sample(goal, GoalReach, out var end)
            && Navigation.CalculatePath(start, end, path)
            && Math.Min(Vector3.Distance(path.Corners[^1], end), Vector3.Distance(path.Corners[^1], goal)) <= reach ? path : null;
    }

    /// <summary>Of the eight ways that the keys know, the nearest.</summary>
    private static void HoldArrows(Vector2 way)
    {
        foreach (var (key, side) in Arrows)
            if (Vector2.Dot(way, side) > 0.38f) Input.Press(key);
            else Input.Release(key);
    }

    /// <summary>Nobody does that in the very frame in which he arrives.</summary>
    private static void LetGoOfArrows()
    {
        Seconds(0.1f);
        HoldArrows(Vector2.Zero);
        Frames(1);
    }

    /// <summary>Presses the mouse where there is no button.</summary>
    private static Stick TakeStick()
    {
        Vector2[] places = [new(0.5f, 0.28f), new(0.3f, 0.35f), new(0.7f, 0.35f), new(0.5f, 0.5f), new(0.5f, 0.7f)];
        var free = -1;
        RunUntil(() => (free = Array.FindIndex(places, IsFree)) >= 0, "a free place on the screen to steer from", within: PressPatience);
        var middle = places[free] * Window.Size;
        MouseDown(middle - Vector2.UnitY);
        // The stick appears where the mouse first moves.
        Input.MoveMouse(middle);
        Frames(1);
        return new Stick(way => Input.MoveMouse(middle + way * Math.Min(Window.Width, Window.Height) * 0.2f), Get<CameraManager>());

        static bool IsFree(Vector2 place) => Pointers.Raycast(place * Window.Size) is not { } hit || ClickTaker(hit.Object.Transform) is null;
    }
}
