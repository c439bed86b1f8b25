using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

public enum TooltipType
{
    /// <summary>Goes with the next press anywhere.</summary>
    Regular = 0,

    Persistent = 1,
}

/// <summary>A small balloon of text that grows out of its pivot.</summary>
public sealed class Tooltip : CanvasComponent
{
    private const float ShowDuration = 0.3f;

    private Vector3 _shift;

    [Authored(Required = true)] private Label label = null!;

    /// <summary>One that shows already only changes its text.</summary>
    public void Show(TooltipType tooltipType, string text)
    {
        SetText(text);
        Input.OnNextPress -= Hide;
        if (tooltipType is TooltipType.Regular) Input.OnNextPress += Hide;
        if (Object.ActiveSelf) return;
        Object.SetActive(true);
        Tweens.Kill(Transform);
        Transform.ScaleTo(1, ShowDuration).From(Vector3.Zero).Ease(Ease.OutBack).Unscaled();
    }

    public void Hide() => Object.SetActive(false);

    public void SetText(string text) => label.Text = text;

    protected override void Disabling() => Input.OnNextPress -= Hide;

    /// <summary>The balloon leaves its authored place only as far as it would stick out of the window.</summary>
    protected override void LateUpdating()
    {
        if (Canvas?.Root is not { Mode: not CanvasMode.World, RectTransform: var window }) return;
        var centre = window.ToLocalPoint(Transform.Position) - _shift + new Vector3(RectTransform.Rect.Center, 0);
        var shift = window.KeepInside(centre, RectTransform.Size / 2) - centre;
        if (Vector3.Distance(shift, _shift) < 0.5f) return;
        Transform.Position += (shift - _shift) * window.WorldScale;
        _shift = shift;
    }
}
