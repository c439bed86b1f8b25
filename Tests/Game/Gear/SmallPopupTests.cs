/*
 * Opens three popups in one game, each with a callback that raises a shared counter. The counter
 * must stand at 1, 2 and 3 after them, so a popup that reports twice or not at all fails at its
 * own step.
 */
using System.Linq;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.ReceiveTool;
using Tarnwick.UIManagement.Popups.Unlock;
using Tarnwick.UIManagement.Popups.UnlockedFree;

namespace Tarnwick.Tests.Gear;

public sealed class SmallPopupTests : GearTest
{
    [Fact]
    public void EachPopupReportsBackOnceAndCloses()
    {
        Play("gear to-tool level=3");
        var (popups, reports) = (Get<ScreenManager>().Active!.Popups, 0);

        OpenPopup<ReceiveToolPopup>(new ReceiveToolPopupContext(Owned.Equipment.Entities.OfType<ToolItemEntity>().Single(), () => reports++));
        Assert.Equal($"30  {PlayerPawn.Entity.Traits.ResourceDamage!.Value}", Read("ReceiveTool/*/Value"));
        // Nothing is pressed here, so this popup has to close by itself.
        RunUntil(() => popups.Empty);
        Assert.Equal(1, reports);

        OpenPopup<UnlockPopup>(new UnlockPopupContext(null, () => reports++));
        // The second press must not count as another report.
        PressTwice("Unlock/*/Buy");
        RunUntil(() => popups.Empty);
        Assert.Equal(2, reports);

        OpenPopup<UnlockedFreePopup>(new UnlockedFreePopupContext(2, () => reports++));
        PressTwice("UnlockedFree/*/Continue");
        Assert.Equal((3, true), (reports, popups.Empty));
    }
}
