using System.Collections.Generic;
using Engine;

namespace Tarnwick.UIManagement;

/// <summary>Dims what lies behind something that needs attention, for as long as anybody asks for it.</summary>
public sealed class OverlayBackground : CanvasComponent
{
    private readonly HashSet<string> _showRequests = [];
    private GroupFade? _fade;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored] private Ease showEase = Ease.OutBack;
    [Authored] private Ease hideEase = Ease.OutCubic;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Show(string requestId)
    {
        if (!_showRequests.Add(requestId) || _showRequests.Count != 1) return;
        canvasGroup.BlocksRays = true;
        Fade.Show(showDuration, showEase);
    }

    /// <summary>Without an open request of that id nothing happens. What lies behind can be pressed at once.</summary>
    public void Hide(string requestId)
    {
        if (!_showRequests.Remove(requestId) || _showRequests.Count != 0) return;
        canvasGroup.BlocksRays = false;
        Fade.Hide(hideDuration, hideEase);
    }
}
