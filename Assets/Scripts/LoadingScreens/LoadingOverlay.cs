/*
 * Fades a titled overlay in and out. Show and Hide record the wanted state before they start the
 * fade, and Disabling hands that state to the fade.
 */
using Engine;
using Tarnwick.UIManagement;

namespace Tarnwick.LoadingScreens;

/// <summary>Says what the player waits for, over everything else.</summary>
public sealed class LoadingOverlay : CanvasComponent
{
    private GroupFade? _fade;
    private bool _visible;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Show(string title)
    {
        _visible = true;
        titleLabel.Text = title;
        Fade.ShowAnew(showDuration, Ease.OutBack);
    }

    public void Hide()
    {
        _visible = false;
        Fade.HideAnew(hideDuration, Ease.OutCubic);
    }

    /// <summary>
    /// A fade may still be running here, so _visible gives the state it was heading for.
    /// </summary>
    protected override void Disabling() => Fade.Settle(_visible);
}
