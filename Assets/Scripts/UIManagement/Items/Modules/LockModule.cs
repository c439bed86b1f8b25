/*
 * Animates a mark by running one value between 0, gone, and 1, locked. Show and Hide change Active
 * at once and return early if it already matches; on an empty cell they only hide the mark. The
 * finished tween calls Rebuild, which brings the mark in line with Active.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows a padlock, which can drop onto the cell and lift off it.</summary>
public sealed class LockModule : MarkModule
{
    private const float HideScale = 2;
    private const float ShowScale = 1;

    private Tween? _animation;

    public void Show() => Animate(locked: true);

    public void Hide() => Animate(locked: false);

    public void StopAnimations()
    {
        _animation?.Kill();
        Pose(1);
    }

    public override void Rebuild()
    {
        StopAnimations();
        base.Rebuild();
    }

    public override void Disable()
    {
        StopAnimations();
        base.Disable();
    }

    private void Animate(bool locked)
    {
        if (ItemElement.ItemEntity is null) Disable();
        if (ItemElement.ItemEntity is null || Active == locked) return;
        Active = locked;
        _animation?.Kill();
        // Needed for unlocking too: the padlock must stay visible while it fades, and Rebuild
        // switches it off afterwards.
        Mark.SetActive(true);
        Pose(locked ? 0 : 1);
        _animation = Tweens.Run(locked ? 0 : 1, locked ? 1 : 0, 0.2f, Pose).Ease(Ease.InCirc).For(this).Unscaled().OnComplete(Rebuild);
    }

    private void Pose(float shown)
    {
        Mark.Get<Image>()!.Color = Color.White with { A = shown };
        // At 0.5 the padlock is half transparent and 1.5 times its normal size.
        Mark.Transform.LocalScale = new Vector3(float.Lerp(HideScale, ShowScale, shown));
    }
}
