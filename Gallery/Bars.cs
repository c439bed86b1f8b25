/*
 * Keeps the bars under Panel/Moving in motion: Swing sends a bar above 0.5 to 0.15 and any other
 * to 0.85, and its callback swings it again 0.6 seconds later.
 */
using Engine;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Gallery;

public sealed class Bars() : Page("UI/Gallery/Bars")
{
    public override string About => "interface: progress bars in every colour, with sparks, arrows and titles that take turns";

    protected override void Fill(SceneObject shown)
    {
        foreach (var bar in shown.Transform.Find("Panel/Moving")!.Object.GetAllInChildren<ProgressBar>()) Swing(bar);
    }

    private static void Swing(ProgressBar bar) => bar.SetProgress(bar.Progress > 0.5f ? 0.15f : 0.85f, () => Tweens.Later(0.6f, () => Swing(bar)));
}
