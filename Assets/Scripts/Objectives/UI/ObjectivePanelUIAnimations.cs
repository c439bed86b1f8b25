using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Objectives.UI;

/// <summary>Moves the objective panel in real time. The panel starts above the window, and stays there while it has no objective.</summary>
public sealed class ObjectivePanelUIAnimations : PopInOut
{
    private CanvasScaler _scaler = null!;
    private Tween? _motion;
    private bool _away = true;
    private bool _overview;

    /// <summary>The child that moves. Its place on the gameplay screen is y = 0.</summary>
    [Authored(Required = true)] private RectTransform tile = null!;

    [Authored] private float popOutScale = 1.1f;
    [Authored] private float popOutDuration = 0.15f;
    [Authored] private float delayAfterPopOut = 0.1f;
    [Authored] private float upwardDuration = 0.5f;
    [Authored] private float downwardDuration = 0.5f;
    [Authored] private float moveDuration = 1;

    /// <summary>In a tall window, the drone's view and the map have the player's influence at the top. A wide one has room for both.</summary>
    [Authored] private float overviewPositionYDisplacement = -250;

    public bool Moving => _motion.Running();

    /// <summary>The distance from the panel's place on the gameplay screen to its place now.</summary>
    public float Displacement { get; private set; }

    private float AwayHeight => 2 * tile.Size.Y;

    public void MoveToGameplay() => Move(overview: false);

    public void MoveToOverview() => Move(overview: true);

    public void DropIn()
    {
        _away = false;
        Play(Slide(Displacement, downwardDuration).Ease(Ease.OutBack));
    }

    public void CelebrateAndLeave()
    {
        _away = true;
        Play(new Sequence()
            .Append(tile.ScaleTo(1, popOutDuration).From(new Vector3(popOutScale)).Ease(Ease.OutBack))
            .Wait(delayAfterPopOut)
            .Append(Slide(AwayHeight, upwardDuration).Ease(Ease.InOutBack)));
    }

    protected override void Waking()
    {
        SetHeight(AwayHeight);
        _scaler = Object.GetInParents<CanvasScaler>()!;
        _scaler.OnResized += FollowWindow;
    }

    protected override void Destroying() => _scaler.OnResized -= FollowWindow;

    private void FollowWindow() => Move(_overview);

    private void Move(bool overview)
    {
        _overview = overview;
        var displacement = overview && !CanvasScaler.IsWide ? overviewPositionYDisplacement : 0;
        if (displacement == Displacement) return;
        Displacement = displacement;
        if (!_away) Play(Slide(displacement, moveDuration).Ease(Ease.InOutCubic));
    }

    private Tween Slide(float height, float seconds) => Tweens.Run(tile.AnchoredPosition.Y, height, seconds, SetHeight);

    private void SetHeight(float height)
    {
        tile.AnchoredPosition = new Vector2(0, height);
        // Above the window there is nothing to draw or to select.
        tile.Get<CanvasGroup>()!.Alpha = height < AwayHeight ? 1 : 0;
    }

    private void Play(Tween motion)
    {
        _motion?.Kill();
        _motion = motion.For(tile).Unscaled();
    }
}
