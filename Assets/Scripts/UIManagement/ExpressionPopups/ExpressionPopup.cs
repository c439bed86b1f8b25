using Engine;

namespace Tarnwick.UIManagement.ExpressionPopups;

/// <summary>A speech bubble in the world. It pops up once, and is gone after its time or with its speaker.</summary>
public sealed class ExpressionPopup : CanvasComponent
{
    [Authored(Required = true)] private Label insideTitle = null!;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    public void Show(ExpressionPopupSettings settings)
    {
        insideTitle.Text = settings.Text;
        Transform.LocalPosition = new(0, settings.Offset, 0);
        new Sequence()
            .Append(Transform.ScaleTo(Transform.LocalScale, showDuration).From(default).Ease(Ease.OutCubic))
            .Wait(settings.HideAfter)
            .Append(Transform.ScaleTo(0, hideDuration).Ease(Ease.InCubic))
            .For(this).Unscaled().OnComplete(Object.Destroy);
    }

    protected override void Disabling() => Object.Destroy();
}
