/*
 * Checks the fill of a progress bar and the motions tied to it, frame by frame. Show puts a widget
 * up, Frames moves time on by sixtieths of a second, and _heard collects callbacks to show which
 * of them ran and in what order.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Packages.SlicedFilledImage;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.Tests.UIManagement;

public sealed class ProgressBarTests : WidgetTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void ALaterValueTakesOverAndFullIsToldOnce()
    {
        var bar = Show<ProgressBar>("UI/Kit/ProgressBar");
        bar.OnCompleted += () => _heard.Add("full");
        // A step this small ends within the call, so its callback is heard before any frame has
        // run.
        bar.SetProgress(0.004f, () => _heard.Add("tiny"));
        Assert.Equal(["tiny"], _heard);
        bar.SetProgress(0.5f, () => _heard.Add("dropped"));
        Frames(5);
        var reached = bar.FillImage.FillAmount;
        // The new value takes over from the fill reached so far, without a jump, and the callback
        // of the unfinished step is dropped.
        bar.SetProgress(1, () => _heard.Add("arrived"));
        Assert.Equal(reached, bar.FillImage.FillAmount);
        Frames(30);
        // The bar is full already, so this must not report "full" a second time.
        bar.SetProgressInstant(1);
        Assert.Equal(["tiny", "full", "arrived"], _heard);
    }

    [Fact]
    public void ADynamicBarTakesItsTimeAndEndsAtOnceWhenItIsHidden()
    {
        var bar = Show<ProgressBar>("UI/Kit/ProgressBar");
        bar.ChangeFillDurationType(ProgressBar.FillDurationType.Dynamic);
        bar.SetProgressInstant(0.2f);
        // Progress gives the value aimed at, not the visible fill. It turns from 0.7 to 0.1 when
        // the first step arrives, between frames 145 and 155, and the callback starts the way
        // back.
        bar.SetProgress(0.7f, () => bar.SetProgress(0.1f, () => _heard.Add("back")));
        Frames(145);
        Assert.Equal(0.7f, bar.Progress);
        Frames(10);
        Assert.Equal(0.1f, bar.Progress);
        // Hiding puts the fill at its goal of 0.1 at once and drops the pending callback.
        bar.Hide();
        Frames(200);
        Assert.Equal((false, 0.1f), (bar.Object.ActiveSelf, bar.FillImage.FillAmount));
        Assert.Empty(_heard);
    }

    [Fact]
    public void SparksFollowTheEdgeAndLeaveWhenItRests()
    {
        var bar = Show(new Gallery.Page("UI/Gallery/Bars")).Transform.Find("Panel/Moving")!.Object.GetInChildren<ProgressBar>()!;
        bar.SetProgress(0.25f);
        Frames(10);
        Assert.NotEqual(0, bar.TrailPivot!.Object.GetInChildren<ParticleSystem>()!.Count);
        Frames(60);
        Assert.Equal(bar.FillImage.RectTransform.Size * new Vector2(0.25f, 0.5f), bar.TrailPivot.AnchoredPosition);
        Assert.Empty(bar.TrailPivot.Children);
    }

    /// <summary>Of two seconds, with a fill that was black.</summary>
    [Theory]
    [InlineData("0 #FFFFFF, 0.5 #000000, 1 #FFFFFF", 2, 0.5f)]
    [InlineData("0.3 #FFFFFF", 2, 0.25f)]
    [InlineData("0 #FFFFFF", 0, 1)]
    public void AGradientTakesTheWholeTime(string keys, float seconds, float redAfterHalfASecond)
    {
        // Row one is white at once and black after one second, so half a second gives 0.5. Row two
        // stretches its lone key over both seconds: 0.5 / 2 = 0.25. Row three has nothing to wait
        // for, so its duration is 0.
        var fill = Show<SlicedFilledImage>("UI/Kit/ProgressBar");
        fill.Color = Color.Black;
        Assert.True(Gradient.TryParse(keys, out var gradient));
        Assert.Equal(seconds, fill.DOGradientColor(gradient, 2).Unscaled().Duration);
        Frames(30);
        Assert.Equal(redAfterHalfASecond, fill.Color.R, 0.02f);
    }
}
