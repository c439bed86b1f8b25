using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Indicators;

/// <summary>Marks a target in the world. While the target is out of view, it sits at the edge of the window and points there.</summary>
[Order(300)] // It runs after the camera has moved.
public sealed class ScreenSpaceIndicator : CanvasComponent
{
    private const float ARROW_SPRITE_ROTATION = 90;
    private const float SHOW_DURATION = 0.16f;
    private const float HIDE_DURATION = 0.08f;
    private const float DodgeSpeed = 14;

    /// <summary>The share of the way to the window's middle, where the player stands, that it gives up to dodge.</summary>
    private const float MaxInset = 0.5f;

    private CameraManager _cameraManager = null!;
    private UIManager _uiManager = null!;
    private IndicatorObstacles _obstacles = null!;
    private Tween? _pop;
    private float _inset;

    /// <summary>Where it belongs, clear of buttons and counters.</summary>
    private Vector2 _place;

    /// <summary>From the window's middle to the target, in pixels.</summary>
    private float _distance;

    [Authored(Required = true)] private LoadableImage icon = null!;
    [Authored(Required = true)] private RectTransform visuals = null!;

    /// <summary>It stays upright while the arrow turns.</summary>
    [Authored(Required = true)] private RectTransform iconTransform = null!;

    [Authored(Required = true)] private Label title = null!;

    /// <summary>The distance that its middle keeps to buttons and counters.</summary>
    [Authored] private float clearance = 96;

    public bool Shown { get; private set; }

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

    public void Construct(CameraManager cameraManager, UIManager uiManager, IndicatorObstacles obstacles) =>
        (_cameraManager, _uiManager, _obstacles) = (cameraManager, uiManager, obstacles);

    public void Return(Action onHide) => Transform.ScaleTo(0, HIDE_DURATION).Ease(Ease.InBack).Unscaled().OnComplete(onHide);

    /// <summary>Whether it hides where the other one already points.</summary>
    internal bool YieldsTo(ScreenSpaceIndicator other) =>
        LooksLike(other) || Settings.GivesWay == other.Settings.GivesWay ? other.IsNearerThan(this) : Settings.GivesWay;

    /// <summary>
    /// A hidden one needs more room to return, so that it doesn't flicker while the camera moves. Two goals of a kind each may stand side by side.
    /// </summary>
    internal bool Touches(ScreenSpaceIndicator other)
    {
        var room = LooksLike(other) || Settings.GivesWay != other.Settings.GivesWay ? 1.5f : 0.9f;
        return Vector2.Distance(_place, other._place) * _uiManager.ScreenToDisplayRatio.Y < RectTransform.Size.Y * (other.Shown ? room : room + 0.2f);
    }

    protected override void Enabling() => _obstacles.Add(this);

    protected override void Disabling() => _obstacles.Remove(this);

    protected override void LateUpdating()
    {
        if (!Settings.Target.IsAlive())
        {
            SetShown(false);
            return;
        }
        var point = Project(Settings.Target.Position);
        var (min, max) = Bounds();
        // Behind a button the target can't be seen either.
        var inside = point.X > min.X && point.X < max.X && point.Y > min.Y && point.Y < max.Y && _obstacles.FindInset(point, 0) == 0;
        _distance = Vector2.Distance(point, Window.Size / 2);
        point = Vector2.Clamp(point, min, max);
        // It dodges towards the middle of the window, which leaves the direction of its arrow right.
        var inset = inside ? 0 : _obstacles.FindInset(point, clearance);
        _place = Vector2.Lerp(point, Window.Size / 2, inset);
        SetShown(inside ? Settings.InsideBoundsBehaviour is InsideBoundsBehaviour.Snap : inset < MaxInset && !_obstacles.IsTaken(this));
        if (!Shown) return;
        _inset = float.Lerp(inset, _inset, MathF.Exp(-DodgeSpeed * Time.RealDelta));
        Transform.Position = new Vector3(Vector2.Lerp(point, Window.Size / 2, _inset), 0);
        Transform.LocalEuler = new Vector3(0, 0, inside ? 0 : GetAngle(point) + ARROW_SPRITE_ROTATION);
        iconTransform.Rotation = Quaternion.Identity;
    }

    private bool LooksLike(ScreenSpaceIndicator other) => Settings.Sprite == other.Settings.Sprite && Settings.Title == other.Settings.Title;

    /// <summary>A hidden one must be clearly nearer to take the place, so that two with the same way don't take turns while the player walks.</summary>
    private bool IsNearerThan(ScreenSpaceIndicator other) => _distance < other._distance * (other.Shown ? 1 : 1.1f);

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

    /// <summary>The bounds are in pixels and follow the window. They always leave room for the indicator itself.</summary>
    private (Vector2 Min, Vector2 Max) Bounds()
    {
        var (ratio, own) = (_uiManager.ScreenToDisplayRatio, RectTransform.Size / 2);
        var min = Vector2.Max(new Vector2(Settings.LeftPadding, Settings.BottomPadding), own) / ratio;
        var max = Window.Size - Vector2.Max(new Vector2(Settings.RightPadding, Settings.TopPadding), own) / ratio;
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
