using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>Dims the levels that the player hasn't reached. It slides down when he reaches one while it is shown.</summary>
public sealed class BattlePassLockedOverlay : CanvasComponent
{
    private const float LOCK_MOVE_DURATION = 0.5f;

    private Tween? _move;
    private bool _placed;

    [Authored(Required = true)] private SceneObject unlockButton = null!;

    public void EnableUnlockButton(bool enable) => unlockButton.SetActive(enable);

    /// <param name="top">The distance from the top of the list.</param>
    public void Cover(float top, float height)
    {
        _move?.Kill();
        var (from, bottom) = (-RectTransform.AnchoredPosition.Y, top + height);
        if (_placed && from != top) _move = Tweens.Run(from, top, LOCK_MOVE_DURATION, edge => Place(edge, bottom)).Unscaled().For(this);
        else Place(top, bottom);
        _placed = Object.ActiveInHierarchy;
    }

    protected override void Disabling() => _placed = false;

    private void Place(float top, float bottom)
    {
        (RectTransform.AnchoredPosition, RectTransform.SizeDelta) = (new Vector2(0, -top), new Vector2(0, bottom - top));
        Object.SetActive(top < bottom);
    }
}
