using System.Numerics;
using Engine;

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
}
