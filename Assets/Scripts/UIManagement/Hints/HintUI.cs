using System;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Hints;

/// <summary>The bubble that explains what the player has pressed. It stays inside the window and closes at the next press anywhere.</summary>
public sealed class HintUI : UIManagerComponent
{
    private const float SHOW_DURATION = 0.16f;
    private const float HIDE_DURATION = 0.08f;
    private const float DEFAULT_DESCRIPTION_WIDTH = 574;
    private const float HORIZONTAL_OFFSET = 15;

    /// <summary>This share of the triangle sticks out of the panel; the rest covers the panel's rim.</summary>
    private const float TriangleReach = 0.72f;

    private HintUIRequest _request;
    private Transform? _contentHome;
    private Tween? _tween;
    private Vector2 _windowSize;

    [Authored(Required = true)] private HintUIRecord hintUiRecord = null!;
    [Authored(Required = true)] private Image glow = null!;
    [Authored(Required = true)] private Image background = null!;
    [Authored(Required = true)] private Image triangleGraphics = null!;
    [Authored(Required = true)] private LayoutElement titleLayoutElement = null!;
    [Authored(Required = true)] private LayoutElement descriptionLayoutElement = null!;

    public override event Action? OnLoaded;

    /// <summary>The argument is true when a hint shows, and false when it starts to hide.</summary>
    public event Action<bool>? OnShowHint;

    [Authored(Required = true)] public Label Title { get; private set; } = null!;
    [Authored(Required = true)] public Label Description { get; private set; } = null!;

    public bool Shown { get; private set; }

    /// <summary>The parent covers the window.</summary>
    private RectTransform Area => RectTransform.ParentRect!;

    private RectTransform Triangle => triangleGraphics.RectTransform;

    public override void OnPreload()
    {
        Object.SetActive(false);
        OnLoaded.TryInvoke();
    }

    /// <summary>It replaces a hint that is still showing.</summary>
    public void Show(HintUIRequest request)
    {
        OnShowHint.TryInvoke(true);
        ReleaseRequest();
        (_request, Shown, _windowSize) = (request, true, Window.Size);
        SetTexts();
        SetCustomContent(request.CustomContent);
        UpdateUI();
        Object.SetActive(true);
        request.CustomContent.LayoutElements?.Rebuild();
        Layouts.ForceRebuild(RectTransform);
        Move();
        request.Button?.Interactable = false;
        Input.OnNextPress -= PlayHideAnimation;
        Input.OnNextPress += PlayHideAnimation;
        _tween?.Kill();
        _tween = Transform.ScaleTo(1, SHOW_DURATION).From(Vector3.Zero).Ease(Ease.OutBack).Unscaled();
    }

    public void PlayHideAnimation()
    {
        if (!Shown) return;
        Shown = false;
        OnShowHint.TryInvoke(false);
        _tween?.Kill();
        // In a window of another size it would shrink in the wrong place, and partly outside.
        if (Window.Size != _windowSize) Hide();
        else _tween = Transform.ScaleTo(0, HIDE_DURATION).Ease(Ease.Linear).Unscaled().OnComplete(Hide);
    }

    public void Hide()
    {
        Shown = false;
        _tween?.Kill();
        Object.SetActive(false);
        ReleaseRequest();
    }

    // The wheel would move the list away under the hint, and so would a new shape of the window.
    protected override void Updating()
    {
        if (Input.Scroll != Vector2.Zero || Window.Size != _windowSize) PlayHideAnimation();
    }

    protected override void Disabling() => Input.OnNextPress -= PlayHideAnimation;

    private void ReleaseRequest()
    {
        var (button, content) = (_request.Button, _request.CustomContent);
        _request = default;
        if (button.IsAlive()) button.Interactable = true;
        if (!content.RectTransform.IsAlive()) return;
        if (content.OnHide is not null && _contentHome.IsAlive()) content.RectTransform.SetParent(_contentHome, keepWorld: false);
        else
        {
            // It is destroyed only at the end of the frame, and the next hint must not make room for it.
            content.RectTransform.Object.SetActive(false);
            content.RectTransform.Object.Destroy();
        }
        content.OnHide.TryInvoke();
    }

    private void SetTexts()
    {
        Write(Title, _request.Title);
        Write(Description, _request.Description);
        var width = _request.PreferredWidth;
        if (width == 0) width = Title.Text.Length > 0 ? Title.PreferredWidth : DEFAULT_DESCRIPTION_WIDTH;
        var room = Area.Size.X - 2 * HORIZONTAL_OFFSET - Get<LayoutGroup>()!.Padding.Sum.X;
        titleLayoutElement.PreferredWidth = descriptionLayoutElement.PreferredWidth = MathF.Min(MathF.Ceiling(width), room);

        static void Write(Label label, string? text)
        {
            label.Text = text ?? "";
            label.Object.SetActive(label.Text.Length > 0);
        }
    }

    private void SetCustomContent(HintUICustomContent content)
    {
        if (content.RectTransform is not { } rect) return;
        if (rect.Get<SizeFitter>() is null)
        {
            var element = rect.Get<LayoutElement>() ?? rect.Object.Add<LayoutElement>();
            (element.PreferredWidth, element.PreferredHeight) = (rect.Size.X, rect.Size.Y);
        }
        _contentHome = rect.Parent;
        rect.SetParent(Transform, keepWorld: false);
        content.OnShow.TryInvoke();
    }

    private void UpdateUI()
    {
        var type = _request.HintType;
        (background.Sprite, triangleGraphics.Sprite) = (hintUiRecord.GetSprite(type), hintUiRecord.GetTriangleSprite(type));
        (Title.Style, Title.Color) = (hintUiRecord.GetTitleMaterial(type), hintUiRecord.GetTitleColor(type));
        (Description.Style, Description.Color) = (Title.Style, Title.Color);
        glow.Enabled = _request.GlowActivated;
    }

    private void Move()
    {
        var (pixel, button) = (_request.Position, Vector2.Zero);
        if (_request.Button?.RectTransform.GetScreenRect() is { } place) (pixel, button) = (new Vector3(place.Center, 0), place.Size / Canvas!.ScaleFactor);
        var inside = Area.KeepInside(Area.ToLocalPoint(pixel), new Vector2(HORIZONTAL_OFFSET));
        var (target, half) = (new Vector2(inside.X, inside.Y), RectTransform.Size / 2);
        var reach = half + new Vector2(Triangle.Size.Y * TriangleReach);
        var distance = reach + button / 2;

        // The panel stands above or to the right of the target, unless it would leave the window there.
        var side = TriangleOnSide(target) ? Vector2.UnitX : Vector2.UnitY;
        if (Vector2.Dot(target + distance + half - Area.Rect.Max, side) > -HORIZONTAL_OFFSET) side = -side;
        var placed = Area.KeepInside(new Vector3(target + side * distance, 0), half + new Vector2(HORIZONTAL_OFFSET));
        var centre = new Vector2(placed.X, placed.Y);

        // The triangle slides along the edge towards the target, but stays off the rounded corners.
        var slide = Vector2.Max(half - Triangle.Size.X * Vector2.One, Vector2.Zero) * (Vector2.One - Vector2.Abs(side));
        var tip = Vector2.Clamp(target - centre, -slide, slide) - side * reach;
        Triangle.AnchoredPosition = tip;
        Triangle.LocalEuler = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(side.Y, side.X)) - 90);

        // The pivot lies on the tip, so the hint grows out of what it explains.
        RectTransform.Pivot = new Vector2(0.5f) + tip / RectTransform.Size;
        Transform.LocalPosition = new Vector3(centre + tip, 0);
    }

    private bool TriangleOnSide(Vector2 target) => _request.HintPivotType switch
    {
        HintPivotType.Auto => MathF.Abs(target.X - Area.Rect.Center.X) > Area.Size.X / 2 - 3 * Triangle.Size.X,
        var forced => forced is HintPivotType.Vertical,
    };
}
