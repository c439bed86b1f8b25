using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement.Components;
using Tarnwick.Worlds;

namespace Tarnwick.UIManagement.Indicators;

/// <summary>
/// Marks a target in the world. While the target is out of view, it sits at the edge of the window and points there, or to the
/// bridge or ferry that leads there.
/// </summary>
[Order(300)] // It runs after the camera has moved.
public sealed class ScreenSpaceIndicator : CanvasComponent
{
    private const float ARROW_SPRITE_ROTATION = 90;
    private const float SHOW_DURATION = 0.16f;
    private const float HIDE_DURATION = 0.08f;
    private const float DodgeSpeed = 14;

    /// <summary>In canvas units: the arrow over a target is about this large.</summary>
    private const float TargetRoom = 90;

    /// <summary>In canvas units, from its middle to the foot of the target.</summary>
    private const float TargetDistance = 190;

    /// <summary>The share of the way to the window's middle, where the player stands, that it gives up to dodge.</summary>
    private const float MaxInset = 0.5f;

    private CameraManager _cameraManager = null!;
    private UIManager _uiManager = null!;
    private IndicatorObstacles _obstacles = null!;
    private PlayerSpawner _playerSpawner = null!;
    private Way _way = null!;
    private Tween? _pop;
    private float _inset;

    /// <summary>Where it belongs, clear of buttons and counters.</summary>
    private Vector2 _place;

    /// <summary>From the player to the target.</summary>
    private float _distance;

    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private RectTransform visuals = null!;

    /// <summary>It stays upright while the arrow turns.</summary>
    [Authored(Required = true)] private RectTransform iconTransform = null!;

    [Authored(Required = true)] private Label title = null!;

    /// <summary>The distance that its middle keeps to buttons and counters.</summary>
    [Authored] private float clearance = 96;

    public bool Shown { get; private set; }

    /// <summary>The target is in view, and neither a button nor a counter lies over it.</summary>
    public bool InSight { get; private set; }

    /// <summary>Setting it starts the indicator.</summary>
    public ScreenSpaceIndicatorSettings Settings
    {
        get;
        set
        {
            field = value;
            title.Text = value.Title ?? "";
            if (value.Sprite.IsSet) icon.SetSprite(value.Sprite);
            else icon.Sprite = null;
            _pop?.Kill();
            (Transform.LocalScale, visuals.LocalScale, Shown) = (Vector3.One, Vector3.Zero, false);
            Object.SetActive(true);
        }
    }

    public void Construct(CameraManager cameraManager, UIManager uiManager, IndicatorObstacles obstacles, PlayerSpawner playerSpawner, WayFinder ways)
    {
        (_cameraManager, _uiManager, _obstacles, _playerSpawner) = (cameraManager, uiManager, obstacles, playerSpawner);
        _way = new Way(ways);
    }

    public void Return(Action onHide) => Transform.ScaleTo(0, HIDE_DURATION).Ease(Ease.InBack).Unscaled().OnComplete(onHide);

    internal bool LooksLike(ScreenSpaceIndicator other) => Settings.Sprite == other.Settings.Sprite && Settings.Title == other.Settings.Title;

    /// <summary>Whether it hides where the other one already points.</summary>
    internal bool YieldsTo(ScreenSpaceIndicator other) =>
        LooksLike(other) || Settings.GivesWay == other.Settings.GivesWay ? other.IsNearerThan(this) : Settings.GivesWay;

    /// <summary>
    /// A hidden one needs more room to return, so that it doesn't flicker while the camera moves. Two goals of a kind each may stand side by side.
    /// Of several alike behind a bridge or on an island, the nearest is enough, and so it is of those that aren't about the story.
    /// </summary>
    internal bool Touches(ScreenSpaceIndicator other)
    {
        if (Settings.GivesWay && other.Settings.GivesWay) return true;
        if (LooksLike(other) && _way.First is not null && other._way.First is not null) return true;
        var room = LooksLike(other) || Settings.GivesWay != other.Settings.GivesWay ? 1.5f : 0.9f;
        return Vector2.Distance(_place, other._place) * _uiManager.ScreenToDisplayRatio.Y < RectTransform.Size.Y * (other.Shown ? room : room + 0.2f);
    }

    protected override void Enabling() => _obstacles.Add(this);

    protected override void Disabling() => _obstacles.Remove(this);

    protected override void LateUpdating()
    {
        if (!Settings.Target.IsAlive())
        {
            InSight = false;
            SetShown(false);
            return;
        }
        var point = Project(Settings.Target.Position);
        var (min, max) = Bounds(RectTransform.Size / 2);
        var inside = InSight = IsInSight(point);
        var walker = _playerSpawner.Spawned ? _playerSpawner.Player.Pawn.Transform : _cameraManager.WorldCamera.Transform;
        _distance = Vector3.Distance(Settings.Target.Position, walker.Position);
        var pointsTo = Project((Settings.Goal.IsAlive() ? Settings.Goal : Settings.Target).Position);
        if (Settings.InsideBoundsBehaviour is InsideBoundsBehaviour.Hide && FindHeading() is { } heading)
        {
            (point, inside) = (Edge(heading, min, max), inside && !_way.NeedsRide);
            // At the window's edge it would point past a stop that he already sees.
            if (_way is { NeedsRide: true, First: { } stop } && Project(stop) is var seen && IsInSight(seen)) point = pointsTo = seen;
        }
        point = Vector2.Clamp(point, min, max);
        // It dodges towards the middle of the window, which leaves the direction of its arrow right.
        var inset = inside ? 0 : KeepOff(pointsTo, point, _obstacles.FindInset(point, clearance));
        _place = Vector2.Lerp(point, Window.Size / 2, inset);
        SetShown(inside ? Settings.InsideBoundsBehaviour is InsideBoundsBehaviour.Snap : inset < MaxInset && !_obstacles.IsTaken(this));
        if (!Shown) return;
        _inset = float.Lerp(inset, _inset, MathF.Exp(-DodgeSpeed * Time.RealDelta));
        Transform.Position = new Vector3(Vector2.Lerp(point, Window.Size / 2, _inset), 0);
        Transform.LocalEuler = new Vector3(0, 0, inside ? 0 : GetAngle(point) + ARROW_SPRITE_ROTATION);
        iconTransform.Rotation = Quaternion.Identity;
    }

    /// <summary>A hidden one must be clearly nearer to take the place, so that two with the same way don't take turns while the player walks.</summary>
    private bool IsNearerThan(ScreenSpaceIndicator other) => _distance < other._distance * (other.Shown ? 1 : 1.1f);

    /// <summary>
    /// The direction in which the player has to set out, as he sees it. It is null while he is out of view, as during a showcase, and while a
    /// ferry carries him.
    /// </summary>
    private Vector2? FindHeading()
    {
        if (_playerSpawner is not { Spawned: true, Player.Pawn: { PhysicsBody.Kinematic: false, Transform.Position: var player } }) return null;
        var feet = Project(player);
        if (feet != Vector2.Clamp(feet, default, Window.Size)) return null;
        var goal = (Settings.Goal.IsAlive() ? Settings.Goal : Settings.Target!).Position;
        _way.Follow(player, goal);
        var way = ((_way.First ?? goal) - player) with { Y = 0 };
        // The first metre tells the direction, and it is never behind the camera.
        return way.LengthSquared() < 0.01f ? null : Project(player + Vector3.Normalize(way)) - feet;
    }

    /// <summary>Where a line from the window's middle leaves the bounds.</summary>
    private static Vector2 Edge(Vector2 direction, Vector2 min, Vector2 max)
    {
        var centre = Window.Size / 2;
        var reach = Vector2.Max((min - centre) / direction, (max - centre) / direction);
        return centre + direction * MathF.Min(reach.X, reach.Y);
    }

    private static float GetAngle(Vector2 pixel) => float.RadiansToDegrees(MathF.Atan2(pixel.Y - Window.Size.Y / 2, pixel.X - Window.Size.X / 2));

    private Vector2 Project(Vector3 position)
    {
        var seen = _cameraManager.WorldCamera.WorldToScreen(position);
        var (point, centre) = (new Vector2(seen.X, seen.Y), Window.Size / 2);
        if (seen.Z >= 0) return point;
        // The projection mirrors a point behind the camera. It is mirrored back and pushed out of the window.
        var way = point == centre ? -Vector2.UnitY : Vector2.Normalize(centre - point);
        return centre + way * Window.Size.Length();
    }

    /// <summary>It must not hide what it points to, which can show below a counter or in part at the window's edge.</summary>
    private float KeepOff(Vector2 target, Vector2 point, float inset)
    {
        while (inset < MaxInset && Vector2.Distance(Vector2.Lerp(point, Window.Size / 2, inset), target) * _uiManager.ScreenToDisplayRatio.Y < TargetDistance)
            inset += 0.02f;
        return inset;
    }

    /// <summary>Next to a button the target can't be seen either. At the window's edge it can, and the indicator would only cover it.</summary>
    private bool IsInSight(Vector2 point)
    {
        var (min, max) = Bounds(default);
        return point.X > min.X && point.X < max.X && point.Y > min.Y && point.Y < max.Y && _obstacles.FindInset(point, TargetRoom) == 0;
    }

    /// <summary>The bounds are in pixels and follow the window. They leave at least this room, in canvas units, at each edge.</summary>
    private (Vector2 Min, Vector2 Max) Bounds(Vector2 room)
    {
        var ratio = _uiManager.ScreenToDisplayRatio;
        var min = Vector2.Max(new Vector2(Settings.LeftPadding, Settings.BottomPadding), room) / ratio;
        var max = Window.Size - Vector2.Max(new Vector2(Settings.RightPadding, Settings.TopPadding), room) / ratio;
        return (min, Vector2.Max(min, max));
    }

    private void SetShown(bool shown)
    {
        if (shown == Shown) return;
        Shown = shown;
        _pop?.Kill();
        _pop = (shown ? visuals.ScaleTo(1, SHOW_DURATION).Ease(Ease.OutBack) : visuals.ScaleTo(0, HIDE_DURATION).Ease(Ease.InBack)).Unscaled();
    }
}
